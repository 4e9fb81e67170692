import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { gPopupClickShield } from '../../../ui/layers/shields.ts';
import { QVOneClickZDCPlayerActionViewController } from './QVOneClickZDCPlayerActionViewController.ts';

/** What follows what the user picks. */
interface PlayerActions {
  onBio(item: QVItemEntity): void;
  onFavouriteToggled?(item: QVItemEntity): void;
  /** Where it is given, the player can be taken back. */
  onDeselect?(item: QVItemEntity): void;
  onExit(): void;
}

/** Opens the menu of a player. The owner takes itself off the menu's observables when it goes first. */
export function showPlayerActions(
  owner: object,
  item: QVItemEntity,
  { onBio, onFavouriteToggled, onDeselect, onExit }: PlayerActions,
): QVOneClickZDCPlayerActionViewController {
  const menu = new QVOneClickZDCPlayerActionViewController();
  menu.initWithItem(item);
  menu.onPlayerBioRequested.observe(owner, () => {
    menu.closePopup();
    onBio(item);
  });
  if (onFavouriteToggled) menu.onFavouriteToggled.observe(owner, () => onFavouriteToggled(item));
  if (onDeselect) {
    menu.enableDeselectOption();
    menu.onDeselectRequested.observe(owner, () => {
      menu.closePopup();
      onDeselect(item);
    });
  }
  menu.onExit.observe(owner, onExit);
  gPopupClickShield.setActivePopup(menu);
  return menu;
}

/** After this, nothing that the user picks reaches the owner. */
export function forgetPlayerActions(owner: object, menu: QVOneClickZDCPlayerActionViewController | undefined): void {
  if (!menu) return;
  for (const answer of [menu.onPlayerBioRequested, menu.onFavouriteToggled, menu.onDeselectRequested, menu.onExit]) {
    answer.unobserve(owner);
  }
}
