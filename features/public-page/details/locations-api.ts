import { apiClient } from '@/core/api/api-client'
import { readList } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'

type CitiesAnswer = { cities?: string[]; citiesByProvince?: Record<string, string[]> } | undefined

const locationsApi = {
  getProvinces: () =>
    reported(async () =>
      readList((await apiClient.get<{ provinces?: string[] } | undefined>('/public/locations/provinces'))?.provinces),
    ),

  /** The cities of one province, or those of all by their province. */
  getCities: (province?: string) =>
    reported(async () => {
      const answer = await apiClient.get<CitiesAnswer>('/public/locations/cities', { params: { province } })
      return (province && answer?.cities) || (answer?.citiesByProvince ?? {})
    }),
}

/** The lists never change, so each is asked for once while the panel runs; one that failed is asked for again. */
function askedOnce<Args extends string[]>(read: (...args: Args) => Promise<string[]>) {
  const answers = new Map<string, Promise<string[]>>()
  return (...args: Args) => {
    const key = args.join()
    const answer = answers.get(key) ?? read(...args)
    answers.set(key, answer)
    answer.catch(() => answers.delete(key))
    return answer
  }
}

export const readProvinces = askedOnce(locationsApi.getProvinces)

export const readCities = askedOnce(async (province: string) =>
  readList<string>(await locationsApi.getCities(province)),
)
