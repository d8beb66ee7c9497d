/** One line that loses its end when it is too long, also for a name in Latin letters. */
export function WorkspaceName({ children }: { children: string }) {
  return (
    <span className="flex min-w-0 flex-1">
      <span dir="auto" className="truncate">
        {children}
      </span>
    </span>
  )
}
