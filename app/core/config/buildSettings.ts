// The bundler puts the values in the place of these names, so each name must stand in full.
export const buildSettings = {
  environment: process.env.EXPO_PUBLIC_TAPRO_ENV,
  server: process.env.EXPO_PUBLIC_TAPRO_SERVER,
  crashReports: process.env.EXPO_PUBLIC_TAPRO_CRASH_REPORTS,
  buildLabel: process.env.EXPO_PUBLIC_TAPRO_BUILD_LABEL,
  isDev: process.env.EXPO_PUBLIC_TAPRO_IS_DEV,
  debug: process.env.EXPO_PUBLIC_TAPRO_DEBUG,
  localBarrelIds: process.env.EXPO_PUBLIC_TAPRO_LOCAL_BARREL_IDS,
  allowNoNfc: process.env.EXPO_PUBLIC_TAPRO_ALLOW_NO_NFC,
  fakePosition: process.env.EXPO_PUBLIC_TAPRO_FAKE_POSITION,
}

export type BuildSettings = Partial<typeof buildSettings>
