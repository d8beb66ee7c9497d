/** The words that every screen with customer credit shares. */
export const CREDIT_COPY = {
  title: 'اعتبار مشتری',
  issue: 'صدور اعتبار',
  wallet: 'کیف اعتبار',
  walletHeld: (money: string) => `${money} نگه‌داشته روی سفارش باز`,
  validUntil: (day: string) => `تا ${day}`,
  expiredOn: (day: string) => `منقضی شده در ${day}`,
}
