/** Minutes of a day. */
export interface Stretch {
  start: number
  end: number
}

/** It begins in lane `lane` and is `span` of its cluster's `lanes` wide. */
export type Placed<Item> = Item & { lane: number; span: number; lanes: number }

const overlap = (one: Stretch, other: Stretch) => one.start < other.end && other.start < one.end

/** Side by side, in time order: each takes the first free lane of its cluster, then widens over free neighbours. */
export function placeInLanes<Item extends Stretch>(items: Item[]): Placed<Item>[] {
  const clusters: Item[][] = []
  let clusterEnd = -1
  for (const item of [...items].sort((one, other) => one.start - other.start || other.end - one.end)) {
    if (item.start >= clusterEnd) clusters.push([])
    clusters.at(-1)?.push(item)
    clusterEnd = Math.max(clusterEnd, item.end)
  }
  return clusters.flatMap(placeCluster)
}

function placeCluster<Item extends Stretch>(cluster: Item[]): Placed<Item>[] {
  const lanes: Item[][] = []
  const laned = cluster.map((item) => {
    let lane = lanes.findIndex((held) => (held.at(-1)?.end ?? 0) <= item.start)
    if (lane < 0) lane = lanes.push([]) - 1
    lanes[lane]?.push(item)
    return { item, lane }
  })
  return laned.map(({ item, lane }) => {
    let span = 1
    while (lanes[lane + span]?.every((other) => !overlap(item, other))) span++
    return { ...item, lane, span, lanes: lanes.length }
  })
}
