/** A random version 4 UUID. */
export function uuid(): string {
  try {
    return crypto.randomUUID()
  } catch {
    // Missing on pages served without TLS and in old web views.
    return uuidFromBytes(randomBytes())
  }
}

function randomBytes() {
  const bytes = new Uint8Array(16)
  return globalThis.crypto?.getRandomValues?.(bytes) ?? bytes.map(() => Math.floor(Math.random() * 256))
}

function uuidFromBytes(bytes: Uint8Array) {
  return Array.from(bytes, (byte, index) => {
    const marked = index === 6 ? (byte & 0x0f) | 0x40 : index === 8 ? (byte & 0x3f) | 0x80 : byte
    return ([4, 6, 8, 10].includes(index) ? '-' : '') + marked.toString(16).padStart(2, '0')
  }).join('')
}
