import type { ComponentProps } from 'react'

interface HiddenFileInputProps extends Omit<ComponentProps<'input'>, 'type' | 'onChange'> {
  onPick: (file: File) => void
}

/** The file picker behind a button, which opens it through `ref.current.click()`. */
export function HiddenFileInput({ onPick, ...props }: HiddenFileInputProps) {
  return (
    <input
      type="file"
      tabIndex={-1}
      className="sr-only"
      onChange={({ target }) => {
        const file = target.files?.[0]
        // Or choosing the same file again would be no change.
        target.value = ''
        if (file) onPick(file)
      }}
      {...props}
    />
  )
}
