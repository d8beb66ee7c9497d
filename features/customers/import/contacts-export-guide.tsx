/*
 * Explains how to export contacts from a phone, with one tab per entry of CONTACTS_EXPORT_GUIDES
 * and in each a muted clip beside the written steps. The chosen tab belongs to the parent: `kind`
 * comes in as a prop, and choosing a tab only reports the new kind through onKindChange. A guide
 * added to the list gets its tab and panel without a change here.
 */
import { FolderOpen } from 'lucide-react'
import { useState } from 'react'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/containers/tabs'
import { NumberedSteps } from '@/kit/setup/numbered-steps'
import { CONTACTS_EXPORT_GUIDES, type ExportGuide } from './contacts-export-guides'
import { IMPORT_COPY } from './import-copy'
import type { PhoneKind } from './phone-kind'

function GuideSteps({ guide: { steps, fileHint, note } }: { guide: ExportGuide }) {
  return (
    <div className="flex min-w-0 flex-1 flex-col gap-4">
      <NumberedSteps>{steps}</NumberedSteps>
      <div className="flex gap-3 border-t pt-4 text-body-sm text-ink-2">
        <FolderOpen aria-hidden className="mx-0.75 mt-0.5 shrink-0" />
        <div className="flex flex-col gap-2">
          <p>{fileHint}</p>
          {note && <p>{note}</p>}
        </div>
      </div>
    </div>
  )
}

interface ContactsExportGuideProps {
  /**
   * Has to be the kind of one of the guides, or no tab matches it.
   */
  kind: PhoneKind
  onKindChange: (kind: PhoneKind) => void
}

export function ContactsExportGuide({ kind, onKindChange }: ContactsExportGuideProps) {
  // Read once, on the first render. With reduced motion requested the clip does not start by
  // itself, but the controls still allow it to be played.
  const [autoPlay] = useState(() => !window.matchMedia('(prefers-reduced-motion: reduce)').matches)

  return (
    <Tabs value={kind} onValueChange={onKindChange} className="gap-3">
      <TabsList aria-label={IMPORT_COPY.yourPhone} className="w-full">
        {CONTACTS_EXPORT_GUIDES.map((guide) => (
          <TabsTrigger key={guide.kind} value={guide.kind} className="px-2">
            {guide.label}
          </TabsTrigger>
        ))}
      </TabsList>
      {CONTACTS_EXPORT_GUIDES.map((guide) => {
        // The label is split off because it names the clip for screen readers through aria-label;
        // the rest are real video attributes and are spread as they are.
        const { label, ...clip } = guide.clip
        return (
          <TabsContent key={guide.kind} value={guide.kind}>
            <div className="flex flex-col gap-5 rounded-card bg-surface p-5 shadow-card md:flex-row md:items-center md:gap-8">
              <video
                {...clip}
                aria-label={label}
                autoPlay={autoPlay}
                muted
                loop
                playsInline
                controls
                preload="metadata"
                className="h-auto w-40 shrink-0 self-center rounded-xl border bg-sunken md:w-48"
              />
              <GuideSteps guide={guide} />
            </div>
          </TabsContent>
        )
      })}
    </Tabs>
  )
}
