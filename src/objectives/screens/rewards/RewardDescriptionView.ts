import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import type { Reward } from '../../../items/rewardLine.ts';
import { markBound } from '../../../items/rewards/markBound.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { JWRewardVO } from '../../data/rewards/JWRewardVO.ts';
import { describeReward, isEventToken } from './rewardTexts.ts';

/** Whether the reward's line says what it is, but not how many. */
function hasAmount(reward: Reward): boolean {
  const isOfGame = 'item' in reward;
  return (
    reward.isXP ||
    reward.isCoin ||
    reward.isChampionQualificationPoints ||
    (isOfGame && (reward.isChampionStageEntry || reward.isEventToken))
  );
}

/** One reward in words. */
export class RewardDescriptionView extends KXView {
  private __value!: HTMLElement;
  private __type!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el('li.reward-description-view', (this.__value = el('span')), (this.__type = el('span')));
  }

  setValue(value: number): void {
    this.__value.textContent = `${services.Localization.localizeNumber(value)} `;
  }

  render(reward: Reward): void {
    const isToken = reward instanceof JWRewardVO && isEventToken(reward);
    this.__type.textContent = isToken
      ? describeReward(reward)
      : QVLocalizationUtil.buildRewardString(reward, services.Localization);
    markBound(this.__type, reward);
    if (isToken || hasAmount(reward)) this.setValue(reward.value);
    else this.__value.textContent = '';
  }
}
