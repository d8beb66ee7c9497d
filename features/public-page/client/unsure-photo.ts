interface SentPhoto {
  workspaceId: string
  file: Blob
  key: string
}

let unsure: SentPhoto | null = null

/** Notes a gallery photo of which nobody knows whether it was added: the network left with the confirmation. */
export function noteUnsurePhoto(photo: SentPhoto) {
  unsure = photo
}

async function sameBytes(one: Blob, other: Blob) {
  if (one.size !== other.size) return false
  const [ones, others] = [new Uint8Array(await one.arrayBuffer()), new Uint8Array(await other.arrayBuffer())]
  return ones.every((byte, at) => byte === others[at])
}

/** The key under which this very photo may be in the gallery already. */
export async function unsureKeyOf(workspaceId: string, file: Blob) {
  const photo = unsure
  return photo?.workspaceId === workspaceId && (await sameBytes(photo.file, file)) ? photo.key : null
}

export function forgetUnsurePhoto() {
  unsure = null
}
