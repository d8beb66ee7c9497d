export { ContactsImportPage as default } from '@/features/customers/import/contacts-import-page'
