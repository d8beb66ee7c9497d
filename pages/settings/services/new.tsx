/*
 * Default-exports the new service page, kept beside the edit page.
 */
import { NewServicePage } from '@/features/services/form/new-service-page'

export default NewServicePage
