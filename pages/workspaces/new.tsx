/** Only an address: the dashboard layout always draws the onboarding here. */
export default function NewWorkspacePage() {
  return null
}
