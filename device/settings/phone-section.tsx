/*
 * Stacks the notification, screen, security and version groups in that order; none takes props, so
 * each keeps its own state.
 */
import { PhoneNotificationsGroup } from './phone-notifications-group'
import { PhoneScreenGroup } from './phone-screen-group'
import { PhoneSecurityGroup } from './phone-security-group'
import { PhoneVersionGroup } from './phone-version-group'

export function PhoneSection() {
  return (
    <>
      <PhoneNotificationsGroup />
      <PhoneScreenGroup />
      <PhoneSecurityGroup />
      <PhoneVersionGroup />
    </>
  )
}
