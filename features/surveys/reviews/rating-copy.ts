/** The numbers come as Persian texts. */
export const RATING_COPY = {
  outOfFive: ' از ۵',
  spoken: (score: string) => `امتیاز ${score} از ۵`,
  reviews: (count: string) => `${count} نظر`,
  anonymous: 'مشتری',
}
