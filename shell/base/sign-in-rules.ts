// Each rule answers with the message of its first failing check, or with nothing for a sound value.
// They are plain functions because Zod would not fit into the sign-in page.
import { isMobileNumber, PHONE_RULE } from '@/core/phone'

export const OTP_CODE_LENGTH = 6

const OTP_RULE_COPY = {
  length: 'کد تأیید باید ۶ رقم باشد',
  digits: 'کد تأیید باید ۶ رقم عددی باشد',
}

export const phoneSchema = (phone: string) => (isMobileNumber(phone) ? undefined : PHONE_RULE)

export function otpCodeSchema(code: string) {
  if (code.length !== OTP_CODE_LENGTH) return OTP_RULE_COPY.length
  return /^\d+$/.test(code) ? undefined : OTP_RULE_COPY.digits
}
