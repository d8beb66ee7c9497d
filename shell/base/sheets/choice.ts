export interface ChoiceOption {
  value: string
  label: string
  description?: string
  disabled?: boolean
}

/** Choice values are text; this one stands for null. */
export const OFF = 'off'

export const encodeChoice = (value: number | null) => (value === null ? OFF : String(value))

export const decodeNumberChoice = (choice: string) => (choice === OFF ? null : Number(choice))

/** For a tile that acts at once. A change of the group's value won't do: the arrow keys would pick every tile they pass. */
export const pickedByPress = (pick: () => void) => ({
  onClick: () => pick(),
  onKeyDown: (event: { key: string; repeat: boolean }) => event.key === 'Enter' && !event.repeat && pick(),
})
