/** Only an address: the dashboard layout draws the onboarding here, or leaves for the home screen. */
export default function OnboardingPage() {
  return null
}
