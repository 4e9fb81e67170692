import { UserSettingsKey } from '../../core/constants/UserSettingsKey.ts';
import { services } from '../../registries.ts';

/** For whom a question stays off: for the user, or for all users of the device. */
type Store = 'user' | 'device';

/** A question that the user can switch off where it is asked, and on again in the settings. */
export interface Warning {
  readonly id: string;
  readonly label: string;
  /** Holds "true" while the question is off. */
  readonly flag: UserSettingsKey;
  readonly store: Store;
}

export const warnings: readonly Warning[] = [
  {
    id: 'managerPresetWarningEnabled',
    label: 'more.managerPresetWarningEnabled',
    flag: UserSettingsKey.DONT_SHOW_APPLY_PRESET_POPUP,
    store: 'user',
  },
  {
    id: 'zdcStorageWarningEnabled',
    label: 'more.movingZdcStorageWarningEnabled',
    flag: UserSettingsKey.BULK_ACTION_STORE_UNTRADEABLES,
    store: 'device',
  },
  {
    id: 'zdcSquadWarningEnabled',
    label: 'more.zdcSquadWarningEnabled',
    flag: UserSettingsKey.ZDC_VALIDATION_SKIP,
    store: 'user',
  },
  {
    id: 'swapDuplicatesWarningEnabled',
    label: 'more.swapDuplicatesWarningEnabled',
    flag: UserSettingsKey.BULK_ACTION_SWAP_TRADEABLES,
    store: 'user',
  },
  {
    id: 'evoClaimConfirmWarningEnabled',
    label: 'more.evoClaimConfirmWarningEnabled',
    flag: UserSettingsKey.EVO_MULTICHOICE_CLAIM_CONFIRM_DISPLAYED,
    store: 'device',
  },
  {
    id: 'leaveWorkAreaWarningEnabled',
    label: 'more.leaveWorkAreaWarningEnabled',
    flag: UserSettingsKey.DONT_SHOW_LEAVE_WORK_AREA_POPUP,
    store: 'user',
  },
  {
    id: 'oneClickSquadWarningEnabled',
    label: 'more.oneClickSquadWarningEnabled',
    flag: UserSettingsKey.ONE_CLICK_ZDC_SQUAD_WARNING_SKIP,
    store: 'user',
  },
];

export function isWarningOn({ flag, store }: Warning): boolean {
  const { UserSettings } = services;
  return !UserSettings.parseBool(store === 'user' ? UserSettings.getUserItem(flag) : UserSettings.getItem(flag));
}

export function setWarning({ flag, store }: Warning, on: boolean): void {
  const { UserSettings } = services;
  if (store === 'user') UserSettings.setUserItem(flag, !on);
  else UserSettings.setItem(flag, !on);
  UserSettings.removeSessionItem(flag); // a question that is asked once in each run is asked again
}
