import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react'
import { useQuery, useRouter } from '@/core/router'
import { orderPath } from '@/features/orders/order-paths'
import type { WorkingHoursBlockEvent } from '@/features/working-hours/availability'
import { toast } from '@/kit/feedback/toast'
import { type Appointment, appointmentDay } from '../appointment'
import { useAppointmentsStore } from '../appointments-store'
import { setSelectedDate } from '../loading/day-navigation'
import { appointmentLinkKey, findLinkedAppointment, linkKeyOf, liveQuery, rewriteQuery } from './calendar-address'
import { CALENDAR_COPY } from './screen-copy'

const HIGHLIGHT_MS = 10_000

/** An object, so that highlighting the same visit again starts the time anew. */
function useHighlight() {
  const [highlight, setHighlight] = useState<{ id: string } | null>(null)
  useEffect(() => {
    if (!highlight) return
    const timer = setTimeout(() => setHighlight(null), HIGHLIGHT_MS)
    return () => clearTimeout(timer)
  }, [highlight])
  return [highlight?.id ?? null, setHighlight] as const
}

/** What is open over the calendar, by a tap or by a link, kept in step with the address. */
export function useCalendarLinks({ workspaceId, isWide }: { workspaceId: string | null; isWide: boolean }) {
  const router = useRouter()
  const query = useQuery()
  const [opened, setOpened] = useState<Appointment | null>(null)
  const held = useAppointmentsStore((state) => opened && state.appointments.find(({ id }) => id === opened.id))
  const [selectedBlock, setSelectedBlock] = useState<WorkingHoursBlockEvent | null>(null)
  const [highlightedAppointmentId, setHighlight] = useHighlight()
  /** The link keys of what is open, of what the user closed last, and of the address seen last. */
  const keys = useRef({ opened: null as string | null, dismissed: null as string | null, seen: linkKeyOf(query) })

  const open = useCallback((appointment: Appointment) => {
    keys.current.opened = appointmentLinkKey(appointment.id)
    keys.current.dismissed = null
    const day = appointmentDay(appointment)
    if (day) setSelectedDate(day)
    setOpened(appointment)
    // The server makes the order together with the visit, so only a booking that waits for the network has none.
    if (!appointment.orderId) toast(CALENDAR_COPY.waitsForSync, { id: 'waits-for-sync' })
    if (linkKeyOf(liveQuery()) !== keys.current.opened)
      rewriteQuery({ appointmentId: appointment.id, orderNumber: null })
  }, [])

  const openFromLink = useEffectEvent((appointment: Appointment) => {
    if (!isWide && appointment.orderId) return router.replace(orderPath(appointment.orderId))
    open(appointment)
    setHighlight({ id: appointment.id })
  })

  useEffect(() => {
    const key = linkKeyOf(query)
    const { current } = keys
    // A link that was closed stays closed only until the address gains it anew.
    if (key !== current.seen && key === current.dismissed) current.dismissed = null
    current.seen = key
    if (!workspaceId || !key || key === current.dismissed || key === current.opened) return

    let isNewest = true
    findLinkedAppointment(workspaceId, query).then((appointment) => {
      // The drawn address lags behind a tap or a close, which must win over an answer that comes in between.
      if (appointment && isNewest && linkKeyOf(liveQuery()) === key) openFromLink(appointment)
    })
    return () => {
      isNewest = false
    }
  }, [query, workspaceId])

  const openDetailsDrawer = useCallback(
    (appointment: Appointment) => {
      if (!isWide && appointment.orderId) router.push(orderPath(appointment.orderId))
      else open(appointment)
    },
    [isWide, router, open],
  )

  function handleDrawerOpenChange(isOpen: boolean) {
    if (isOpen) return
    keys.current.dismissed = linkKeyOf(liveQuery()) ?? keys.current.opened
    keys.current.opened = null
    setHighlight(null)
    setOpened(null)
    rewriteQuery({ appointmentId: null, orderNumber: null })
  }

  return {
    detailsDrawerOpen: opened !== null,
    selectedAppointment: held ?? opened,
    highlightedAppointmentId,
    openDetailsDrawer,
    handleDrawerOpenChange,
    blockDrawerOpen: selectedBlock !== null,
    selectedBlock,
    openBlockDrawer: setSelectedBlock,
    handleBlockDrawerOpenChange: (isOpen: boolean) => void (isOpen || setSelectedBlock(null)),
  }
}
