const FNV_OFFSET_BASIS = 2166136261
const FNV_PRIME = 16777619

/**
 * Numbers in [0, 1) that follow from a text: an FNV-1a hash feeding a 32-bit xorshift. The public page draws its
 * patterns from the same sequence, so it must never change, and the kit's function of this name cannot replace it.
 */
export function seededRandom(seed: string): () => number {
  let state = FNV_OFFSET_BASIS
  for (const character of seed) state = Math.imul(state ^ character.charCodeAt(0), FNV_PRIME)

  function next() {
    state ^= state << 13
    state ^= state >>> 17
    state ^= state << 5
    return ((state >>> 0) % 10_000) / 10_000
  }

  for (let warmUp = 0; warmUp < 4; warmUp++) next()
  return next
}
