export interface ChoiceOption {
  value: string
  label: string
  description?: string
  disabled?: boolean
  /** Of its tile. */
  className?: string
}

/** Choice values are text; this one stands for null. */
export const OFF = 'off'

export const encodeChoice = (value: number | null) => (value === null ? OFF : String(value))

export const decodeNumberChoice = (choice: string) => (choice === OFF ? null : Number(choice))
