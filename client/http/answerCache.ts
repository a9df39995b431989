import {
  type QueryClient,
  type UseMutationOptions,
  type UseQueryOptions,
  type UseQueryResult,
  useMutation,
  useQuery,
} from '@tanstack/react-query'
import type { FacilityId, ResultAsync } from '@/domain/kernel'

// Screens run their requests through the cache of the server's answers, which tells them how far a request is. Each
// request has its options and its hook there, named after it.

type QueryKey = readonly [path: string]
export type QueryOptions<Answer> = Partial<UseQueryOptions<Answer, Error, Answer, QueryKey>>

/** Nothing is asked as long as a part of the path is missing. */
export function queryOptionsOf<Answer>(
  queryKey: QueryKey,
  pathParameters: readonly string[],
  ask: (signal: AbortSignal) => ResultAsync<Answer>,
  options?: QueryOptions<Answer>,
): UseQueryOptions<Answer, Error, Answer, QueryKey> {
  return {
    queryKey,
    queryFn: ({ signal }) => ask(signal)._unwrapOrThrow(),
    enabled: pathParameters.every(parameter => parameter !== ''),
    ...options,
  }
}

export function useAnswer<Answer>(
  options: UseQueryOptions<Answer, Error, Answer, QueryKey>,
  answers?: QueryClient,
): UseQueryResult<Answer> & { queryKey: QueryKey } {
  return { ...useQuery(options, answers), queryKey: options.queryKey }
}

/** For a request that has a body and nothing else. */
export const withData =
  <Data, Answer>(request: (data: Data) => ResultAsync<Answer>) =>
  ({ data }: { data: Data }) =>
    request(data)

export const withDataAtFacility =
  <Data, Answer>(request: (facilityId: FacilityId, data: Data) => ResultAsync<Answer>) =>
  ({ facilityId, data }: { facilityId: FacilityId; data: Data }) =>
    request(facilityId, data)

/** The options of a request that changes something, and the hook that sends it. */
export function mutationOf<Answer, Variables = void>(
  name: string,
  send: (variables: Variables) => ResultAsync<Answer>,
) {
  type Options = UseMutationOptions<Answer, Error, Variables>
  const getOptions = (options?: Options): Options => ({
    mutationKey: [name],
    mutationFn: variables => send(variables)._unwrapOrThrow(),
    // Without a network a request fails at once, and does not wait for one.
    networkMode: 'always',
    // What was sent may hold a password: it goes with the answer.
    gcTime: 0,
    ...options,
  })
  // biome-ignore lint/correctness/noComponentHookFactories: each is made once, when its module loads
  const useRequest = (options?: Options, answers?: QueryClient) => useMutation(getOptions(options), answers)
  return [getOptions, useRequest] as const
}
