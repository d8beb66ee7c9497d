export { StartScreen as default } from '@/shell/frame/root/start-screen'
