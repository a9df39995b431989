/*
 * Asks for the server's status, directly or through a query whose key is the request's path. The
 * answer must hold a boolean `status`.
 */
import type { QueryClient } from '@tanstack/react-query'
import { type QueryOptions, queryOptionsOf, useAnswer } from '../answerCache'
import { type StatusAnswer, StatusAnswerSchema } from '../records'
import { ask } from '../xhrService'

const STATUS = '/api/v1/status'

export const statusControllerStatus = (signal?: AbortSignal) =>
  ask({ method: 'GET', path: STATUS, signal }, StatusAnswerSchema)

export const getStatusControllerStatusQueryKey = () => [STATUS] as const

/**
 * The list of path parameters is empty, and `every` is true for an empty list, so the query is
 * enabled unless `options` say otherwise.
 */
export const getStatusControllerStatusQueryOptions = (options?: QueryOptions<StatusAnswer>) =>
  queryOptionsOf(getStatusControllerStatusQueryKey(), [], statusControllerStatus, options)

export const useStatusControllerStatus = (options?: QueryOptions<StatusAnswer>, answers?: QueryClient) =>
  useAnswer(getStatusControllerStatusQueryOptions(options), answers)
