/** A stream of numbers in [0, 1) that is the same for one seed on every device. */
export function seededRandom(seed: string): () => number {
  let hash = 0x6a09e667 ^ seed.length
  for (let index = 0; index < seed.length; index++) {
    hash = Math.imul(hash ^ seed.charCodeAt(index), 0xcc9e2d51)
    hash = (hash << 13) | (hash >>> 19)
  }
  return () => {
    hash = Math.imul(hash ^ (hash >>> 16), 0x85ebca6b)
    hash = Math.imul(hash ^ (hash >>> 13), 0xc2b2ae35)
    hash ^= hash >>> 16
    return (hash >>> 0) / 2 ** 32
  }
}
