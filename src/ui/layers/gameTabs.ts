/*
 * Lists the tabs of the game view for phones and for tablets. The root view controller turns each
 * entry into a tab bar item and a navigation stack, in the order of the list, and later picks a
 * tab by its tag. Tag and position differ: TRANSFERS has tag 4 but index 2.
 */
import { numericEnum, type EnumValue } from '../../core/base/enums.ts';
import type { TabScreens } from './TopLevelScreens.ts';

/** What a tab of the game view stands for. */
export const GameTabTag = numericEnum({
  HOME: 0,
  SQUADS: 1,
  ZDC: 2,
  EVOLUTIONS: 3,
  TRANSFERS: 4,
  STORE: 5,
  CLUB: 6,
  SETTINGS: 7,
});
export type GameTabTag = EnumValue<typeof GameTabTag>;

interface GameTab {
  tag: GameTabTag;
  /**
   * A key of `controllers`; a name that `TabScreens` lacks does not compile.
   */
  screen: keyof TabScreens;
  label: string;
  icon: string;
}

const { HOME, SQUADS, ZDC, EVOLUTIONS, TRANSFERS, STORE, CLUB, SETTINGS } = GameTabTag;

export const phoneTabs: readonly GameTab[] = [
  { tag: HOME, screen: 'QVHomeHubViewController', label: 'navbar.label.home', icon: 'icon-home' },
  { tag: SQUADS, screen: 'QVSquadsHubViewController', label: 'nav.label.squads', icon: 'icon-squad' },
  { tag: TRANSFERS, screen: 'QVTransfersHubViewController', label: 'nav.label.trading', icon: 'icon-transfer' },
  { tag: STORE, screen: 'QVStoreHubViewController', label: 'navbar.label.store', icon: 'icon-store' },
  { tag: CLUB, screen: 'QVClubHubViewController', label: 'nav.label.club', icon: 'icon-club' },
];

/**
 * The phone tabs keep their positions, as the extra ones follow them.
 */
export const tabletTabs: readonly GameTab[] = [
  ...phoneTabs,
  { tag: ZDC, screen: 'QVZDCHubViewController', label: 'nav.label.zdc', icon: 'icon-zdc' },
  { tag: EVOLUTIONS, screen: 'QVAcademyHubViewController', label: 'nav.label.evolutions', icon: 'icon-evolution' },
  { tag: SETTINGS, screen: 'QVAppSettingsViewController', label: 'button.settings', icon: 'icon-settings' },
];
