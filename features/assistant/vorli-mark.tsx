import './vorli-mark.css'

export type VorliState = 'idle' | 'checking' | 'executing' | 'awaiting_approval' | 'done' | 'error' | 'offline'

interface VorliMarkProps {
  state?: VorliState
  size?: number
  calm?: boolean
  animated?: boolean
  /** "inherit" takes the colour of the surrounding text in every state. */
  tone?: 'state' | 'inherit'
  title?: string
  className?: string
}

// Both outlines are the same after a quarter turn about the centre, so the ticking star never jumps.
const STAR =
  'M177 13Q163 98 229 155Q244 176 218 177Q133 163 76 229Q55 244 54 218Q68 133 2 76Q-13 55 13 54Q98 68 155 2Q176-13 177 13Z' +
  'M142 59Q178 93 172 142Q138 178 89 172Q53 138 59 89Q93 53 142 59Z'

/** The assistant's face. The style sheet moves and colours it by the data attributes. */
export function VorliMark({
  state = 'idle',
  size = 32,
  calm,
  animated = true,
  tone = 'state',
  title,
  className,
}: VorliMarkProps) {
  const isCalm = calm === true || state === 'error' || state === 'offline'
  return (
    <svg
      data-vorli-mark=""
      data-state={state}
      data-calm={isCalm}
      data-animated={animated && !isCalm}
      data-tone={tone}
      viewBox="0 0 231 231"
      width={size}
      height={size}
      fill="currentColor"
      focusable="false"
      role={title ? 'img' : undefined}
      aria-label={title}
      aria-hidden={title ? undefined : true}
      className={className}
    >
      <g data-part="figure">
        <path data-part="star" d={STAR} fillRule="evenodd" />
        <g data-part="gaze">
          <g data-part="scan">
            <g data-part="lids">
              <rect data-part="eye" x={86.5} y={99.5} width={22} height={32} rx={11} />
              <rect data-part="eye" x={122.5} y={99.5} width={22} height={32} rx={11} />
            </g>
          </g>
        </g>
      </g>
    </svg>
  )
}
