/*
 * Tells a user with a limited role, in a title and a sentence, who may change credit rules.
 */
import { Alert, AlertDescription, AlertTitle } from '@/kit/feedback/alert'
import { CREDIT_ROLE_LIMITED_COPY, CREDIT_RULES_COPY } from './credit-rules-copy'

export function LimitedAccessAlert() {
  return (
    <Alert>
      <AlertTitle>{CREDIT_RULES_COPY.limited}</AlertTitle>
      <AlertDescription>{CREDIT_ROLE_LIMITED_COPY}</AlertDescription>
    </Alert>
  )
}
