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
  'M32 2Q121 64 217 14Q237 5 229 32Q167 121 217 217Q226 237 199 229Q110 167 14 217Q-6 226 2 199Q64 110 14 14Q5-6 32 2Z' +
  'M60 55Q77 113 55 171Q113 154 171 176Q154 118 176 60Q118 77 60 55Z'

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
