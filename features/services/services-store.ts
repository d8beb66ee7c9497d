/*
 * Keeps the service list of one workspace at a time, with its filter and its loading and error
 * flags. `fetchServices` is the way in: it clears what belongs to another workspace, then keeps a
 * fresh list, joins an equal running load or starts a new one. Two module variables remember the
 * last success and the newest load; the changing actions work on the list in place, and signing
 * out clears everything.
 */
import { create } from 'zustand'
import { getErrorMessage } from '@/core/errors/error-message'
import { onSignOut } from '@/core/session/sign-out'
import { type Service, servicesInCategory } from './service'
import { servicesApi } from './services-api'

const FRESH_FOR_MS = 60_000

const SERVICES_STORE_COPY = {
  loadFailed: 'خدمات دریافت نشد. دوباره امتحان کنید.',
  toggleFailed: 'وضعیت خدمت تغییر نکرد. دوباره امتحان کنید.',
}

interface ServicesState {
  /** Whose services these are; null until the first load starts. */
  workspaceId: string | null
  services: Service[]
  isLoading: boolean
  /** Why the last change failed. */
  error: string | null
  /**
   * Kept apart from `error`, so a failed load and a failed change can be shown separately.
   */
  loadError: string | null
  /** The filter of the services page; it outlives the page. */
  selectedMegaCategoryId: string | null
  setServices(services: Service[]): void
  addService(service: Service): void
  updateService(id: string, changes: Partial<Service>): void
  deleteService(id: string): void
  setLoading(isLoading: boolean): void
  setError(error: string | null): void
  setSelectedMegaCategoryId(id: string | null): void
  clearServices(): void
  /**
   * Cheap to call from every screen: a list under a minute old is kept. A failure shows only in `loadError`.
   * A quiet load leaves the list on screen meanwhile.
   */
  fetchServices(
    workspaceId: string,
    megaCategoryId?: string | null,
    options?: { force?: boolean; quiet?: boolean },
  ): Promise<void>
  toggleServiceStatus(workspaceId: string, serviceId: string): Promise<void>
  getFilteredServices(): Service[]
  getServicesByCategory(categoryId: string): Service[]
}

const EMPTY = {
  workspaceId: null,
  services: [],
  isLoading: false,
  error: null,
  loadError: null,
  selectedMegaCategoryId: null,
}

/**
 * A single slot, not one per key, because the state holds a single list. It sits outside the
 * state, so changing it renders nothing.
 */
let lastLoaded: { key: string; at: number } | null = null
/** The newest load of any key, while it runs. Only its answer is used. */
let running: { key: string; done: Promise<void> } | null = null

export const useServicesStore = create<ServicesState>()((set, get) => ({
  ...EMPTY,

  setServices: (services) => set({ services, error: null }),

  addService(service) {
    // A service of another workspace is ignored, for instance when a creation ends after a switch.
    // The check is skipped when either side has no workspace id.
    const { workspaceId, services } = get()
    if (workspaceId && service.workspaceId && service.workspaceId !== workspaceId) return
    // The service goes to the front and any older copy is removed, so adding one twice leaves a
    // single entry.
    set({ services: [service, ...services.filter(({ id }) => id !== service.id)], error: null })
  },

  updateService: (id, changes) =>
    get().setServices(get().services.map((service) => (service.id === id ? { ...service, ...changes } : service))),

  deleteService: (id) => get().setServices(get().services.filter((service) => service.id !== id)),

  setLoading: (isLoading) => set({ isLoading }),
  setError: (error) => set({ error }),
  setSelectedMegaCategoryId: (selectedMegaCategoryId) => set({ selectedMegaCategoryId }),

  // Setting `running` to null is what drops a load under way: when it settles, it no longer finds
  // itself there. `set` merges, so the actions survive.
  clearServices() {
    lastLoaded = null
    running = null
    set(EMPTY)
  },

  fetchServices(workspaceId, megaCategoryId, { force = false, quiet = false } = {}) {
    // One business's services must never be offered in another, not even while its own are on their way.
    if (get().workspaceId !== workspaceId) get().clearServices()

    // "a" without a filter gives "a|", and with the filter "hair" it gives "a|hair". The two are
    // loaded and timed separately.
    const key = `${workspaceId}|${megaCategoryId ?? ''}`
    // The list is about to be replaced by another filter's, so going back to the old filter needs
    // a new request.
    if (lastLoaded?.key !== key) lastLoaded = null
    if (!force) {
      // A list loaded 59,999 ms ago is kept, and one of 60,000 ms is not. After a failed load the
      // age does not count, so the next call tries again.
      if (lastLoaded && Date.now() - lastLoaded.at < FRESH_FOR_MS && !get().loadError) return Promise.resolve()
      if (running?.key === key) return running.done
    }

    // The callbacks use `done` before its declaration is complete. That works because promise
    // callbacks run later, after `running` has been set below.
    const done: Promise<void> = servicesApi.getServices(workspaceId, megaCategoryId).then(
      (services) => {
        // A newer load or a clearing has taken over, so this answer would overwrite the wrong
        // list.
        if (running?.done !== done) return
        running = null
        lastLoaded = { key, at: Date.now() }
        set({ services, isLoading: false, error: null, loadError: null })
      },
      (error) => {
        if (running?.done !== done) return
        running = null
        // The services are left as they were, so a failed refresh does not empty the screen.
        set({ loadError: getErrorMessage(error, SERVICES_STORE_COPY.loadFailed), isLoading: false })
      },
    )
    running = { key, done }
    // A quiet load raises no loading flag and leaves earlier errors in place until it succeeds.
    if (!quiet) set({ workspaceId, isLoading: true, error: null, loadError: null })
    return done
  },

  async toggleServiceStatus(workspaceId, serviceId) {
    try {
      const toggled = await servicesApi.toggleServiceStatus(workspaceId, serviceId)
      // The list is read after the wait, so changes made meanwhile are kept. The server's record
      // replaces the old one whole.
      get().setServices(get().services.map((service) => (service.id === serviceId ? toggled : service)))
    } catch (error) {
      // The failure ends here and is not thrown, so callers must look at `error`.
      set({ error: getErrorMessage(error, SERVICES_STORE_COPY.toggleFailed) })
    }
  },

  getFilteredServices() {
    const { services, selectedMegaCategoryId } = get()
    return selectedMegaCategoryId ? servicesInCategory(services, selectedMegaCategoryId) : services
  },

  getServicesByCategory: (categoryId) => servicesInCategory(get().services, categoryId),
}))

onSignOut(() => useServicesStore.getState().clearServices())
