import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { QVEventTokenUtils } from '../../core/utils/QVEventTokenUtils.ts';
import { services, utils } from '../../registries.ts';
import { QVPopupDTO } from '../../ui/popups/QVPopupDTO.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';

/** Event tokens that would come in. */
interface TokenGain {
  readonly currencyName: string;
  readonly amount: number;
}

const LOSE_TOKENS = new QVPopupDTO('popup.eventToken.overLimit.title', 'popup.eventToken.overLimit.message', [
  { labelEnum: UIDialogOptions.CANCEL },
  { labelEnum: UIDialogOptions.YES, label: 'objectives.group.claim', primaryActionFlag: true },
]);

/** Names those of one kind that would be lost; of several kinds the first. */
function findLoss(gains: readonly TokenGain[]): TokenGain | undefined {
  const amounts = new Map<string, number>();
  for (const { currencyName, amount } of gains) {
    amounts.set(currencyName, (amounts.get(currencyName) ?? 0) + amount);
  }
  return Array.from(amounts, ([currencyName, amount]) => ({
    currencyName,
    amount: amount - services.EventToken.getRoom(currencyName),
  })).find(({ amount }) => amount > 0);
}

function confirmGains(gains: readonly TokenGain[]): Promise<boolean> {
  const { EventToken, Localization } = services;
  const loss = findLoss(gains);
  if (!loss) return Promise.resolve(true);
  const name = Localization.localize(EventToken.getDefinition(loss.currencyName)?.displayName ?? '');
  const params = [name, Localization.localizeNumber(loss.amount)];
  return new Promise((resolve) =>
    utils.PopupManager.showConfirmation(
      LOSE_TOKENS,
      { params },
      () => resolve(true),
      () => resolve(false),
    ),
  );
}

/** Asks before a claim that brings more event tokens than the user can get now. Answers whether to go on. */
export function confirmRewardTokens(
  rewards: readonly { readonly type: string; readonly value: number }[],
): Promise<boolean> {
  return confirmGains(
    rewards.flatMap(({ type, value }) => {
      const currencyName = QVEventTokenUtils.rewardTypeToCurrencyName(type);
      return currencyName ? [{ currencyName, amount: value }] : [];
    }),
  );
}

/** The same for an item that becomes event tokens. */
export function confirmItemTokens({ eventTokenCurrency, amount }: QVItemEntity): Promise<boolean> {
  return confirmGains(eventTokenCurrency ? [{ currencyName: eventTokenCurrency, amount }] : []);
}
