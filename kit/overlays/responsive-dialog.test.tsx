/*
 * Checks that a submit event stays with the form it happened in. React passes events up the
 * component tree even through portals, so the page's handler would otherwise hear the submits of
 * the sheet and the step as well.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { ResponsiveDialog, ResponsiveDialogContent, ResponsiveDialogStep } from './responsive-dialog'

test('a form in a sheet or a step does not submit the forms that it was opened from', async () => {
  const submitted = vi.fn()
  render(
    <form onSubmit={() => submitted('page')}>
      <ResponsiveDialog open>
        <ResponsiveDialogContent aria-label="sheet">
          <form data-testid="sheet" onSubmit={() => submitted('sheet')}>
            <ResponsiveDialogStep open title="step" onBack={() => {}}>
              <form data-testid="step" onSubmit={() => submitted('step')} />
            </ResponsiveDialogStep>
          </form>
        </ResponsiveDialogContent>
      </ResponsiveDialog>
    </form>,
  )
  // The step is drawn only after the sheet's step area has mounted, so it has to be awaited.
  fireEvent.submit(await screen.findByTestId('step'))
  fireEvent.submit(screen.getByTestId('sheet'))
  expect(submitted.mock.calls).toEqual([['step'], ['sheet']])
})
