/*
 * Answers the public lists of provinces and cities from a fixed map in memory.
 */
import { z } from 'zod'
import { ok } from '../platform/answers'
import { type Area, route } from '../platform/route'
import { CITIES_BY_PROVINCE } from '../records/places'

/**
 * An unknown province gives an empty list, not an error. A missing or empty one gives the whole
 * map, keyed by province.
 */
export const locationsArea: Area = {
  routes: [
    route('GET /public/locations/provinces', { need: 'public' }, () =>
      ok({ provinces: [...CITIES_BY_PROVINCE.keys()] }),
    ),

    route(
      'GET /public/locations/cities',
      { need: 'public', query: z.object({ province: z.string().optional() }) },
      ({ query: { province } }) =>
        ok(
          province
            ? { cities: CITIES_BY_PROVINCE.get(province) ?? [] }
            : { citiesByProvince: Object.fromEntries(CITIES_BY_PROVINCE) },
        ),
    ),
  ],
}
