export { SupportTicketListPage as default } from '@/features/support/list/support-ticket-list-page'
