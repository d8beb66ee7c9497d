/*
 * Checks how a page meets the app header: what its body still draws, how its title enters and
 * leaves the store, and where its actions are portalled. The tests share one store, so the slot
 * test sets both slots itself before it renders.
 */
import { act, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { replace } from '@/core/router/history'
import { PageHeader, PageHeaderActions } from './page-header'
import { usePageHeader, usePageHeaderStore } from './page-header-store'

test.each([
  ['/tools/', {}, 'عنوان'],
  ['/settings', {}, ''],
  ['/settings', { description: 'شرح' }, 'شرح'],
  ['/settings', { variant: 'standalone' }, 'عنوان'],
] as const)('on %s with %o the page body reads "%s"', (path, props, text) => {
  replace(path)
  expect(render(<PageHeader title="عنوان" {...props} />).container.textContent).toBe(text)
})

function Page({ title }: { title: string }) {
  usePageHeader({ title })
  return null
}

test('a title changes without a gap, passes to the next page and goes with it', () => {
  const titles: (string | null)[] = []
  const stop = usePageHeaderStore.subscribe(({ title }) => titles.push(title))
  const { rerender, unmount } = render(<Page key="customer" title="مشتری" />)
  rerender(<Page key="customer" title="نگار" />)
  rerender(<Page key="order" title="نوبت" />)
  unmount()
  stop()
  // A new title under the same key runs just `setPage`. The first null comes from the changed key,
  // which unmounts the old page and runs its reset before the next one sets its title.
  expect(titles).toEqual(['مشتری', 'نگار', null, 'نوبت', null])
})

test.each([
  [true, 'desktopSlot', 'mobileSlot'],
  [false, 'mobileSlot', 'desktopSlot'],
])('wide %s: actions go to %s only', (matches, used, other) => {
  vi.stubGlobal('matchMedia', () => Object.assign(new EventTarget(), { matches }))
  const slot = document.createElement('div')
  // The wrong slot is the document body, where the query below would find the text if it were
  // drawn there.
  usePageHeaderStore.setState({ [used]: null, [other]: document.body })
  render(<PageHeaderActions>ویرایش</PageHeaderActions>)
  expect(screen.queryByText('ویرایش')).toBeNull()

  act(() => usePageHeaderStore.setState({ [used]: slot }))
  expect(slot.textContent).toBe('ویرایش')
})
