import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { QVEventTokenUtils } from '../../core/utils/QVEventTokenUtils.ts';
import { services } from '../../registries.ts';
import { confirm, waitUnderShield } from '../../ui/popups/messages.ts';
import { QVPopupDTO } from '../../ui/popups/QVPopupDTO.ts';
import type { QVItemEntity } from '../records/QVItemEntity.ts';

/** Event tokens that would come in. */
interface TokenGain {
  readonly currencyName: string;
  readonly amount: number;
}

function createQuestion(name: string, label: string): QVPopupDTO {
  return new QVPopupDTO(`popup.eventToken.${name}.title`, `popup.eventToken.${name}.message`, [
    { labelEnum: UIDialogOptions.CANCEL },
    { labelEnum: UIDialogOptions.YES, label, primaryActionFlag: true },
  ]);
}

const CLAIM = createQuestion('overLimit', 'objectives.group.claim');
const SUBMIT = createQuestion('overLimitSubmit', 'zdc.squad.button.submit');

/**
 * The room that there was before the last claim, less what its rewards have taken. Where its answer gets lost, the balance is
 * loaded anew before the rewards show.
 */
let rooms = new Map<string, number>();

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

async function confirmGains(gains: readonly TokenGain[], question = CLAIM): Promise<boolean> {
  const { EventToken, Localization, User } = services;
  const hasPeriodBegun = gains.some(({ currencyName }) => !EventToken.isRoomKnown(currencyName));
  if (hasPeriodBegun) await waitUnderShield(User.requestTokenEarnings());
  rooms = new Map(gains.map(({ currencyName }) => [currencyName, EventToken.getRoom(currencyName)]));
  const loss = findLoss(gains);
  if (!loss) return true;
  const name = Localization.localize(EventToken.getDefinition(loss.currencyName)?.displayName ?? '');
  const params = [name, Localization.localizeNumber(loss.amount)];
  return confirm(question, undefined, params);
}

interface Reward {
  readonly type: string;
  readonly value: number;
}

type Rewards = readonly Reward[];

function readGains(rewards: Rewards): TokenGain[] {
  return rewards.flatMap(({ type, value }) => {
    const currencyName = QVEventTokenUtils.rewardTypeToCurrencyName(type);
    return currencyName ? [{ currencyName, amount: value }] : [];
  });
}

/** Asks before a claim that brings more event tokens than the user can get now. Answers whether to go on. */
export function confirmRewardTokens(rewards: Rewards): Promise<boolean> {
  return confirmGains(readGains(rewards));
}

/**
 * What has come of the rewards of a claim that was asked about: event tokens only as far as there was room for them. Rewards
 * that are shown one after the other share it.
 */
export function leaveOutLostTokens<Kind extends Reward>(rewards: readonly Kind[]): readonly Kind[] {
  return rewards.flatMap((reward) => {
    const currencyName = QVEventTokenUtils.rewardTypeToCurrencyName(reward.type) ?? '';
    const room = rooms.get(currencyName) ?? Infinity;
    rooms.set(currencyName, Math.max(0, room - reward.value));
    if (reward.value <= room) return [reward];
    return room > 0 ? [Object.create(reward, { value: { value: room } }) as Kind] : [];
  });
}

/** The same for players that are handed in for the rewards. */
export function confirmSubmissionTokens(rewards: Rewards): Promise<boolean> {
  return confirmGains(readGains(rewards), SUBMIT);
}

/** The same for an item that becomes event tokens. */
export function confirmItemTokens({ eventTokenCurrency, amount }: QVItemEntity): Promise<boolean> {
  return confirmGains(eventTokenCurrency ? [{ currencyName: eventTokenCurrency, amount }] : []);
}
