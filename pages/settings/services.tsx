/*
 * Default-exports the services page from the feature's list folder.
 */
import { ServicesPage } from '@/features/services/list/services-page'

export default ServicesPage
