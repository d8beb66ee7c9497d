export { SupportTicketPage as default } from '@/features/support/thread/support-ticket-page'
