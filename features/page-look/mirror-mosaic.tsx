/*
 * Turns a seed string into a repeatable pattern of shining triangles and draws it as a decorative
 * SVG. `MirrorPieces` picks the grid size; `mirrorMosaic` places the grid's points, then cuts each
 * cell into two triangles with a random sheen. Both stages pull from one random stream, so an
 * added, dropped or moved draw changes what follows.
 */
import { seededRandom } from './seeded-random'

type Point = { x: number; y: number }

const times = <T,>(count: number, make: (index: number) => T) => Array.from({ length: count }, (_, i) => make(i))

/** The triangles of a mirror over a view of 100 by 100. The order of the draws is part of the picture. */
export function mirrorMosaic(seed: string, columns: number, rows: number) {
  const draw = seededRandom(seed)
  const grid = times(rows + 1, (row) =>
    times(columns + 1, (column): Point => {
      // Points on the edge stay put, so the mosaic reaches the border of the view without gaps.
      const isInner = row > 0 && row < rows && column > 0 && column < columns
      const x = (column / columns) * 100 + (isInner ? (draw() - 0.5) * (100 / columns) * 0.48 : 0)
      const y = (row / rows) * 100 + (isInner ? (draw() - 0.5) * (100 / rows) * 0.56 : 0)
      return { x, y }
    }),
  )

  function piece(...corners: Point[]) {
    // The mean of x + y over the three corners, 0 at the top left and 200 at the bottom right;
    // from 140 on the sheen is zero.
    const diagonal = corners.reduce((sum, { x, y }) => sum + x + y, 0) / 3
    return {
      points: corners.map(({ x, y }) => `${x.toFixed(1)},${y.toFixed(1)}`).join(' '),
      sheen: 2 * (0.04 + 0.12 * draw()) * Math.max(0, 1 - diagonal / 140),
    }
  }

  return times(rows * columns, (cell) => {
    const [row, column] = [Math.floor(cell / columns), cell % columns]
    const corners = grid.slice(row, row + 2).flatMap((line) => line.slice(column, column + 2))
    const [a, b, c, d] = corners as [Point, Point, Point, Point]
    // The cut alternates like a chessboard: a to d in odd cells, b to c in even ones.
    return (row + column) % 2 ? [piece(a, b, d), piece(a, d, c)] : [piece(a, b, c), piece(b, d, c)]
  }).flat()
}

/** Cuts whatever lies under it into pieces of mirror. Fills the nearest positioned ancestor. */
export function MirrorPieces({ name, pieces }: { name: string; pieces: unknown }) {
  const triangles = pieces === 'large' ? mirrorMosaic(name, 3, 3) : mirrorMosaic(name, 4, 5)
  return (
    <svg
      aria-hidden
      viewBox="0 0 100 100"
      preserveAspectRatio="none"
      className="absolute inset-0 size-full fill-(--pt-silver-light) stroke-(--pt-silver-light)"
      strokeOpacity={0.45}
      strokeWidth={0.5}
    >
      {triangles.map(({ points, sheen }) => (
        <polygon key={points} points={points} fillOpacity={sheen} vectorEffect="non-scaling-stroke" />
      ))}
    </svg>
  )
}
