/** What the application keeps on the device beside its databases. */
export const STORAGE_KEYS = {
  AUTH_TOKEN: 'auth_token',
  USER_PROFILE: 'user_profile',
  REFRESH_TOKEN: 'refresh_token',
  TRIP_STARTED_AT: 'trip_started_at',
  IS_IN_FIELD: 'is_in_field',
  ACTIVE_USER_ROLE: 'active_user_role',
} as const
