/*
 * Runs the booking form's hook once, in the provider, and shares its result with the components
 * below, so that they read and change one form.
 */
import { createContext, type ReactNode, use } from 'react'
import { type AppointmentFormProps, useAppointmentForm } from './use-appointment-form'

const AppointmentFormContext = createContext<ReturnType<typeof useAppointmentForm> | null>(null)

export function AppointmentFormProvider({ children, ...props }: AppointmentFormProps & { children: ReactNode }) {
  return <AppointmentFormContext value={useAppointmentForm(props)}>{children}</AppointmentFormContext>
}

export function useAppointmentFormContext() {
  const form = use(AppointmentFormContext)
  // Outside a provider the context is null; throwing here spares callers a null check.
  if (!form) throw new Error('useAppointmentFormContext must be used within AppointmentFormProvider')
  return form
}
