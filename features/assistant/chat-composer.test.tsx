/*
 * Drives the rendered composer through its text field, file input and button, and checks what
 * reaches the callbacks and what is left in the field. One helper renders it with mocked callbacks
 * and types a text; the other builds on it, replaces the preparation of the picture and waits for
 * the preview. The result of onSend is chosen by the test, because "exhausted" is what brings a
 * message back.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import type { ComponentProps } from 'react'
import { expect, test, vi } from 'vitest'
import { IMAGE_ATTACHMENT_ERRORS } from '@/features/support/image-attachment'
import * as pictures from '@/features/support/prepare-image-attachment'
import { ChatComposer } from './chat-composer'
import { COMPOSER_COPY as COPY } from './thread/thread-copy'

type Props = Partial<ComponentProps<typeof ChatComposer>>

const PHOTO = { dataUrl: 'data:a', thumbnailDataUrl: 'data:b', width: 3, height: 4, bytes: 2000, sourceName: 'list' }

function compose(text: string, props: Props = {}, result = 'sent') {
  const calls = { onSend: vi.fn(async () => result), onStop: vi.fn() }
  // Later props win: a change overrides the props of the first render and leaves the others as
  // they were.
  const composer = (more: Props) => <ChatComposer isSending={false} {...calls} {...props} {...more} />
  const { container, rerender } = render(composer({}))
  const field = screen.getByRole<HTMLTextAreaElement>('textbox')
  fireEvent.change(field, { target: { value: text } })
  return {
    ...calls,
    field,
    change: (more: Props) => rerender(composer(more)),
    pick: (file: File) => fireEvent.change(container.querySelector('[type=file]')!, { target: { files: [file] } }),
  }
}

async function composeWithPhoto(text: string, result?: string) {
  // A photo is drawn on a canvas, which only a browser has.
  vi.spyOn(pictures, 'prepareImageAttachment').mockResolvedValue(PHOTO)
  const composer = compose(text, { canAttachImage: true }, result)
  composer.pick(new File([], 'list.jpg'))
  await screen.findByAltText(COPY.photoPreview)
  return composer
}

test('Enter empties the field and sends the trimmed text; a next one at the same moment stays', async () => {
  const { field, onSend } = compose('  سلام ')
  fireEvent.keyDown(field, { key: 'Enter' })
  expect(field.value).toBe('')
  fireEvent.change(field, { target: { value: 'بعدی' } })
  // isSending stays false here, so what refuses this second Enter is the ref that is set while the
  // first message waits for the paint.
  fireEvent.keyDown(field, { key: 'Enter' })
  await waitFor(() => expect(onSend).toHaveBeenCalledExactlyOnceWith('سلام', undefined))
  expect(field.value).toBe('بعدی')
})

test.each<[string, string, Props, object]>([
  ['with Shift', 'سلام', {}, { shiftKey: true }],
  ['inside a composition', 'سلام', {}, { isComposing: true }],
  ['on spaces', '   ', {}, {}],
  ['while an answer streams', 'سلام', { isSending: true }, {}],
  ['while the assistant goes on', 'سلام', { pending: true }, {}],
  ['on a text over the limit', 'ا'.repeat(4001), {}, {}],
])('Enter %s neither sends, stops nor loses the text', (_, text, props, keys) => {
  // A value set by script is not cut by the textarea's maxLength, so the overlong text really gets
  // into the field.
  const { field, onSend, onStop } = compose(text, props)
  fireEvent.keyDown(field, { key: 'Enter', ...keys })
  expect([onSend.mock.calls, onStop.mock.calls, field.value]).toEqual([[], [], text])
})

test('the button stops a streaming answer and keeps the draft', () => {
  const { field, onSend, onStop } = compose('بعدی', { isSending: true, pending: true })
  fireEvent.click(screen.getByRole('button', { name: COPY.stop }))
  // An empty list means no call; a list holding one empty list means one call without arguments.
  expect([onSend.mock.calls, onStop.mock.calls, field.value]).toEqual([[], [[]], 'بعدی'])
})

test('text and photo come back when the requests are used up', async () => {
  const { field, onSend } = await composeWithPhoto(' قیمت‌ها ', 'exhausted')
  fireEvent.click(screen.getByRole('button', { name: COPY.send }))
  expect(screen.queryByAltText(COPY.photoPreview)).toBeNull()
  await waitFor(() => expect(field.value).toBe('قیمت‌ها'))
  fireEvent.keyDown(field, { key: 'Enter' })
  // The second call equals the first, which shows that the photo came back with the text, and that
  // the text came back without its outer spaces.
  await waitFor(() => expect(onSend.mock.calls).toEqual(Array(2).fill(['قیمت‌ها', PHOTO])))
})

test('a photo is a message by itself, but only while photos are allowed', async () => {
  const { field, onSend, change } = await composeWithPhoto('')
  // The photo is withheld, not dropped: once photos are allowed again, the same one goes out
  // without being picked anew.
  change({ canAttachImage: false })
  fireEvent.keyDown(field, { key: 'Enter' })
  expect(onSend).not.toHaveBeenCalled()
  change({ canAttachImage: true })
  fireEvent.keyDown(field, { key: 'Enter' })
  await waitFor(() => expect(onSend).toHaveBeenCalledExactlyOnceWith('', PHOTO))
})

test('a file that is no picture says so until the next send', async () => {
  const { field, pick, onSend } = compose('سلام', { canAttachImage: true })
  pick(new File(['x'], 'list.pdf', { type: 'application/pdf' }))
  await screen.findByText(IMAGE_ATTACHMENT_ERRORS.not_image)
  fireEvent.keyDown(field, { key: 'Enter' })
  await waitFor(() => expect(onSend).toHaveBeenCalledWith('سلام', undefined))
  // A send drops the photo state even when no photo is attached, and the complaint about the file
  // goes with it.
  expect(screen.queryByText(IMAGE_ATTACHMENT_ERRORS.not_image)).toBeNull()
})
