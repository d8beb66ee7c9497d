/*
 * Draws the gateway part of the payment method form: the provider choice, a guide for one provider
 * and the credential inputs that the chosen provider needs. The draft and its errors belong to the
 * parent; each input shows the draft and sends its change back through patch. Only the open state
 * of the guide is kept here.
 */
import { useState } from 'react'
import { Button } from '@/kit/actions/button'
import { Input } from '@/kit/forms/input'
import { LabelledField } from '@/kit/forms/labelled-field'
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from '@/kit/forms/select'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import type { PaymentProvider } from '../payment-method'
import { getPaymentProviderInfo, PAYMENT_PROVIDER_OPTIONS } from '../payment-method-labels'
import { type MethodDraft, type MethodErrors, providerChange } from './method-draft'
import { CREDENTIAL_COPY, DIGIPAY_COPY, METHOD_FORM_COPY } from './methods-copy'
import { type Credential, credentialsOf } from './payment-method-schema'

/**
 * These fields are masked and get the stored-secret placeholder; other credentials stay readable
 * while typed.
 */
const SECRETS: Credential[] = ['clientSecret', 'password']

interface GatewayFieldsProps {
  /** A stored gateway keeps its provider, and its secrets unless they are typed anew. */
  isStored: boolean
  draft: MethodDraft
  /**
   * Takes only the fields that change, so one call can replace a single credential or several
   * fields at once.
   */
  patch: (fields: Partial<MethodDraft>) => void
  errors: MethodErrors
  disabled: boolean
}

/**
 * For a stored gateway the provider select is left out, and the secret inputs carry a placeholder
 * saying that a secret is stored.
 */
export function GatewayFields({ isStored, draft, patch, errors, disabled }: GatewayFieldsProps) {
  // Browsers overlook "off" on a masked input and would fill in some saved sign-in.
  const secretInput = {
    type: 'password',
    autoComplete: 'new-password',
    placeholder: isStored ? METHOD_FORM_COPY.secretStored : undefined,
  }
  // A new provider goes through providerChange, which works out the fields to patch from the
  // present draft. The credential inputs follow from draft.provider, so they change in the same
  // render. In each input the spread of secretInput must stay below autoComplete="off", since the
  // later prop wins; for a field that is no secret it spreads false, which adds nothing.
  return (
    <>
      {!isStored && (
        <LabelledField label={METHOD_FORM_COPY.provider} error={errors.provider}>
          {(link) => (
            <Select<PaymentProvider>
              value={getPaymentProviderInfo(draft.provider)?.value}
              disabled={disabled}
              onValueChange={(provider) => patch(providerChange(draft, provider))}
            >
              <SelectTrigger {...link}>
                <SelectValue />
              </SelectTrigger>
              <SelectContent>
                {PAYMENT_PROVIDER_OPTIONS.map(({ value, label }) => (
                  <SelectItem key={value} value={value}>
                    {label}
                  </SelectItem>
                ))}
              </SelectContent>
            </Select>
          )}
        </LabelledField>
      )}
      {draft.provider === 'digipay' && <DigipayGuide />}
      {credentialsOf(draft.provider).map((field) => (
        <LabelledField key={field} label={CREDENTIAL_COPY[field].label} error={errors[field]}>
          {(link) => (
            <Input
              {...link}
              dir="ltr"
              autoComplete="off"
              autoCapitalize="none"
              spellCheck={false}
              {...(SECRETS.includes(field) && secretInput)}
              value={draft[field]}
              disabled={disabled}
              onChange={(event) => patch({ [field]: event.target.value })}
            />
          )}
        </LabelledField>
      ))}
    </>
  )
}

/**
 * Shows where the credentials come from, with a longer explanation in a dialog. Its button has
 * type "button" so that a press does not submit a form around it.
 */
function DigipayGuide() {
  // The link sets this to true, and the dialog reports its own closing through the same setter.
  const [open, setOpen] = useState(false)
  return (
    <div className="flex flex-wrap items-center justify-between gap-x-3">
      <p className="text-body-sm text-ink-2">{DIGIPAY_COPY.source}</p>
      <Button type="button" variant="link" size="sm" onClick={() => setOpen(true)}>
        {DIGIPAY_COPY.guide}
      </Button>
      <ResponsiveDialog open={open} onOpenChange={setOpen}>
        <ResponsiveDialogContent>
          <ResponsiveDialogHeader>
            <ResponsiveDialogTitle>{DIGIPAY_COPY.guide}</ResponsiveDialogTitle>
          </ResponsiveDialogHeader>
          <div className="flex flex-col gap-3 text-body">
            {DIGIPAY_COPY.paragraphs.map((paragraph) => (
              <p key={paragraph}>{paragraph}</p>
            ))}
          </div>
        </ResponsiveDialogContent>
      </ResponsiveDialog>
    </div>
  )
}
