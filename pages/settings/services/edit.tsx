/*
 * Default-exports the service edit page from the feature's form folder.
 */
import { EditServicePage } from '@/features/services/form/edit-service-page'

export default EditServicePage
