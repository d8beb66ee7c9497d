/**
 * Holds the Persian wording for the chat's waiting states and failures; the first text marks a
 * turn whose reply was not found after reconnecting.
 */
export const RECONNECTED_NOTICE = 'دوباره وصل شدیم. جواب قبلی نیمه ماند و از سهمیه‌تان کم نشد.'

export const CHAT_COPY = {
  writing: 'در حال نوشتن…',
  lookingForReply: 'در حال بررسی پاسخ…',
  stillAnswering: 'جواب قبلی هنوز در راه است. چند لحظه بعد دوباره بفرستید.',
  tooManyMessages: 'پیام‌ها زیاد شد. یک دقیقه بعد دوباره بفرستید.',
  offline: 'اینترنت قطع است و جواب کامل نیامد. درخواستی کم نشد.',
  connectionLost: 'اتصال قطع شد و جواب کامل نیامد. درخواستی کم نشد.',
}
