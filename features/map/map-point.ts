/** A place on the map, in decimal degrees. */
export interface MapPoint {
  latitude: number
  longitude: number
}

/** The centre of Tehran: where a map starts that was given no point. */
export const DEFAULT_MAP_START: MapPoint = { latitude: 35.6892, longitude: 51.389 }
