/*
 * Answers permission requests from a kept state, with no dialog of the system. What is requested
 * is noted in `asked` and answered from `answers`, and changes pass through `change`, so that
 * subscribers hear of them.
 */
import type { HandsetPermission, PermissionAnswer, PermissionsPlatform } from '../permissionsPlatform'
import { worldState } from './worldState'

type SimulatedPermissionsState = {
  androidApiLevel: number
  /** What the person answers. What is not named is granted. */
  answers: Partial<Record<HandsetPermission, PermissionAnswer>>
  /**
   * In the order of asking. A permission that is requested twice stands here twice.
   */
  asked: readonly HandsetPermission[]
  settingsOpened: number
}

const createSimulatedPermissions = () => {
  const state = worldState<SimulatedPermissionsState>('permissions', {
    androidApiLevel: 35,
    answers: {},
    asked: [],
    settingsOpened: 0,
  })
  // Merges one level deep: `answers` is replaced as a whole, so whoever changes one answer must
  // spread the others in, as `answerBluetooth` does.
  const change = (changed: Partial<SimulatedPermissionsState>) => state.set({ ...state.get(), ...changed })

  const platform: PermissionsPlatform = {
    get androidApiLevel() {
      return state.get().androidApiLevel
    },
    async request(permissions) {
      const { answers, asked } = state.get()
      change({ asked: [...asked, ...permissions] })
      return Object.fromEntries(permissions.map(permission => [permission, answers[permission] ?? 'granted']))
    },
    openSettings: async () => change({ settingsOpened: state.get().settingsOpened + 1 }),
  }

  return {
    platform,
    current: state.get,
    subscribe: state.subscribe,
    change,
    /** What the person says to Bluetooth from now on. */
    answerBluetooth: (answer: PermissionAnswer) =>
      change({ answers: { ...state.get().answers, BLUETOOTH_CONNECT: answer, BLUETOOTH_SCAN: answer } }),
  }
}

export const simulatedPermissions = createSimulatedPermissions()
