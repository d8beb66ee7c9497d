export { LoginPage as default } from '@/shell/frame/sign-in/login-page'
