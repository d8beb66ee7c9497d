export { ReportPage as default } from '@/features/home/report/report-page'
