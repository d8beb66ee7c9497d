/** Every count in the assistant's texts: "۱٬۲۳۴". */
export const faCount = (count: number) => count.toLocaleString('fa-IR')
