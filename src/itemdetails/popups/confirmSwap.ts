import { services } from '../../registries.ts';
import { askInPopup } from '../../ui/popups/askInPopup.ts';

/**
 * Asks before the club's copies have to make room, unless the user doesn't want to be asked. For what was won they go to the new
 * items. Answers whether to go on.
 */
export async function confirmSwap(isWon = false): Promise<boolean> {
  const { Localization, UserSettings } = services;
  if (UserSettings.getSwapDuplicatesWarningSkip()) return true;
  const { isConfirmed, asksAgain } = await askInPopup({
    title: Localization.localize('bulkaction.confirmpopup.swaptradeables.title'),
    body: Localization.localize(
      isWon ? 'bulkaction.confirmpopup.swaptradeables.bodyForWon' : 'bulkaction.confirmpopup.swaptradeables.body',
    ),
    canBeSwitchedOff: true,
  });
  if (isConfirmed) UserSettings.setSwapDuplicatesWarningSkip(!asksAgain);
  return isConfirmed;
}
