// Everything after the phone step, fetched as one piece while the number is being typed.
export { CodeStep } from './code-step'
export { WelcomeStep } from './welcome-step'
