/*
 * Mounts the public page from the JSON in the document's content element, and draws nothing
 * without it or the root.
 */
import '@/kit/theme.css'
import './styles/page.css'
import './styles/compose.css'
import './styles/pro-themes.css'
import { createRoot } from 'react-dom/client'
import { PublicPage } from './public-page'

const root = document.getElementById('root')
const content = document.getElementById('content')?.textContent
if (root && content) createRoot(root).render(<PublicPage content={JSON.parse(content)} />)
