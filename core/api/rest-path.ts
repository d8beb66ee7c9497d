/**
 * Builds a REST path in which every inserted value is exactly one segment: restPath`/orders/${orderId}/items`.
 * Ids often come from the address bar, and "." or ".." would move the request to another resource even when encoded.
 */
export function restPath(pieces: TemplateStringsArray, ...ids: (string | number)[]): string {
  return pieces.reduce((path, piece, index) => {
    const id = String(ids[index - 1] ?? '')
    if (id === '' || id === '.' || id === '..') throw new Error(`"${id}" is not a record id`)
    return path + encodeURIComponent(id) + piece
  })
}
