export { SupportLoginPage as default } from '@/shell/frame/sign-in/support-login-page'
