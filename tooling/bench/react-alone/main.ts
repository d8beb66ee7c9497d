/*
 * Draws one paragraph with React and nothing else, as the yardstick for load times.
 */
import { createElement } from 'react'
import { createRoot } from 'react-dom/client'

createRoot(document.getElementById('root') as HTMLElement).render(createElement('p', null, 'One line'))
