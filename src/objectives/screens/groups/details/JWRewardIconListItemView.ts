/*
 * Shows one offered reward as a list row that can hold either of two icons. Both icon views are
 * built up front and hidden by init(); render() picks one by the reward's class, fills it and
 * shows it. A tap on the row is passed on as a TAP event, so that the surrounding list decides
 * what it means.
 */
import { el } from '../../../../ui/base/el.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import type { PressEvent } from '../../../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import type { AnyReward } from '../../rewards/offeredRewards.ts';
import { JWRewardVO } from '../../../data/rewards/JWRewardVO.ts';
import { JWRewardIconView } from '../../rewards/JWRewardIconView.ts';
import { QVRewardIconView } from '../../rewards/QVRewardIconView.ts';

/** A reward of either back end in a list. Players can be looked at closely. */
export class JWRewardIconListItemView extends KXTargetActionView {
  private _seasonIcon!: JWRewardIconView;
  private _gameIcon!: QVRewardIconView;

  protected override _generate(): HTMLElement {
    this._seasonIcon = this._own(new JWRewardIconView());
    this._gameIcon = this._own(new QVRewardIconView());
    return el(
      'div.reward-icon-list-item-view',
      this._seasonIcon,
      this._gameIcon,
      el('div.reward-icon-list-item-view--arrow'),
    );
  }

  override init(): void {
    super.init();
    this._seasonIcon.setDisplay(false);
    this._gameIcon.setDisplay(false);
    this.setInteractionState(true);
  }

  /**
   * Both displays are set on each call, so exactly one icon shows, also when a row is rendered
   * again with the other kind. init() has to come first, since it would hide both icons again.
   */
  render(reward: AnyReward): void {
    const isOfSeason = reward instanceof JWRewardVO;
    if (isOfSeason) this._seasonIcon.render(reward);
    else this._gameIcon.render(reward);
    this._seasonIcon.setDisplay(isOfSeason);
    this._gameIcon.setDisplay(!isOfSeason);
    this.toggleClass('clickable', reward.isPlayer);
    if (reward.isPlayer) this._actAsButton();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this._triggerActions(EventType.TAP);
  }
}
