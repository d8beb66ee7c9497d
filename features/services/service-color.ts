const SERVICE_COLORS = 12

/** The colour follows from the id alone, so every screen and every device paints a service alike. */
export function serviceColorSlot(serviceId?: string | null): number | null {
  if (!serviceId) return null
  let hash = 0
  for (let index = 0; index < serviceId.length; index++) hash = (31 * hash + serviceId.charCodeAt(index)) | 0
  return (Math.abs(hash) % SERVICE_COLORS) + 1
}

export function serviceColorVar(serviceId?: string | null): string | null {
  const slot = serviceColorSlot(serviceId)
  return slot === null ? null : `var(--color-svc-${slot})`
}
