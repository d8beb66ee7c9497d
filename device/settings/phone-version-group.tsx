/*
 * Shows the app's version with a button that checks for a new web bundle, and a link for reporting
 * a problem. The button runs updateNow, which checks, stages and applies in one go, and its
 * outcome decides between a reload and a toast.
 */
import { useState } from 'react'
import { getAppInfo } from '@/core/app-info'
import { Link } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { toast } from '@/kit/feedback/toast'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { applyStagedBundleNow, checkForBundleUpdate, currentBundleId } from '../updates/bundle-updater'
import { PHONE_COPY } from './phone-copy'
import { usePhoneValue } from './use-phone-value'

const REPORT_HREF = '/support/new?route=%2Fsettings%2Fapp&appLog=1'

async function updateNow() {
  const { kind } = await checkForBundleUpdate()
  if (kind !== 'staged') return kind
  // A staged bundle is applied at once, and both results become plain words. As
  // checkForBundleUpdate never rejects either, check needs no catch.
  return applyStagedBundleNow().then(
    () => 'reloading' as const,
    () => 'failed' as const,
  )
}

export function PhoneVersionGroup() {
  const info = getAppInfo()
  const [bundleId] = usePhoneValue(currentBundleId)
  const [isChecking, setChecking] = useState(false)

  async function check() {
    setChecking(true)
    const outcome = await updateNow()
    // The button stays busy on purpose, because the page is about to be replaced by the new
    // bundle.
    if (outcome === 'reloading') return
    setChecking(false)
    if (outcome === 'none') toast.success(PHONE_COPY.upToDate)
    else toast.error(PHONE_COPY.checkFailed)
  }

  return (
    <ListGroup size="lg" title={PHONE_COPY.versionAndSupport}>
      <ListRow
        title={PHONE_COPY.version}
        help={info && PHONE_COPY.versionHelp(info.versionName, bundleId)}
        trailing={
          <Button variant="tonal" size="sm" busy={isChecking} onClick={check}>
            {isChecking ? PHONE_COPY.checking : PHONE_COPY.check}
          </Button>
        }
      />
      <ListRow asChild title={PHONE_COPY.report} help={PHONE_COPY.reportHelp}>
        <Link href={REPORT_HREF} />
      </ListRow>
    </ListGroup>
  )
}
