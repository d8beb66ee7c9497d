export const SERVICES_PATH = '/settings/services/'
export const NEW_SERVICE_PATH = '/settings/services/new/'

export const editServicePath = (serviceId: string) => `/settings/services/edit/?id=${encodeURIComponent(serviceId)}`

/** The list, with the staff dialog of this service open. */
export const assignStaffPath = (serviceId: string) => `${SERVICES_PATH}?assign=${encodeURIComponent(serviceId)}`
