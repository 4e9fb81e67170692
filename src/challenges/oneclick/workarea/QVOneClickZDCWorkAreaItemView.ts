/*
 * Draws one player as two tap areas, the card and a foot with score and chevron, and reports a tap
 * under one of two event names. `_generate` makes the elements, `init` turns both areas into
 * buttons, and `setItem` writes a player's data into them. The selected state lives in a CSS class
 * of the view, which `isSelected` reads back, so no second flag has to be kept in step.
 */
import { QVSmallPlayerItemView } from '../../../cards/players/QVSmallPlayerItemView.ts';
import { textEnum } from '../../../core/base/enums.ts';
import { localize } from '../../../core/texts/localize.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import type { PressEvent } from '../../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import './QVOneClickZDCWorkAreaItemView.css';

const STYLE_SELECTED = 'qv-one-click-zdc-work-area-item-view--selected';
const STYLE_INELIGIBLE = 'qv-one-click-zdc-work-area-item-view--ineligible';
const STYLE_UNTRADEABLE = 'untradeable';

/** A player and what he or she is worth in a challenge. The foot leads to what else can be done with the player. */
export class QVOneClickZDCWorkAreaItemView extends KXTargetActionView {
  static readonly Event = textEnum({
    CHEVRON_TAP: 'QVOneClickZDCWorkAreaItemView.Event.CHEVRON_TAP',
    PLAYER_TAP: 'QVOneClickZDCWorkAreaItemView.Event.PLAYER_TAP',
  });

  private _playerView!: QVSmallPlayerItemView;
  private __squadIndicator!: HTMLElement;
  private __player!: HTMLElement;
  private __footer!: HTMLElement;
  private __tradeIndicator!: HTMLElement;
  /** The lock is in the foot, but who chooses the player has to hear of it. */
  private __tradeWord!: HTMLElement;
  private __score!: HTMLElement;

  protected override _generate(): HTMLElement {
    this._playerView = this._own(new QVSmallPlayerItemView());
    return el(
      'div.qv-one-click-zdc-work-area-item-view',
      (this.__player = el(
        'div.qv-one-click-zdc-work-area-item-view--player',
        this._playerView,
        (this.__squadIndicator = el('i.qv-one-click-zdc-work-area-item-view--in-squad', { hidden: true })),
        (this.__tradeWord = el('span.k-unseen')),
      )),
      (this.__footer = el(
        'div.qv-one-click-zdc-work-area-item-view--footer',
        (this.__tradeIndicator = el('i.qv-one-click-zdc-work-area-item-view--trade')),
        (this.__score = el('span.qv-one-click-zdc-work-area-item-view--score')),
        el('i.qv-one-click-zdc-work-area-item-view--chevron'),
      )),
    );
  }

  override init(): void {
    super.init();
    this._playerView.init();
    this._playerView.supportSecondaryViews = false;
    this._actAsButton(this.__player, this.__footer);
    this.setInteractionState(true);
  }

  /**
   * Can be called again for another player: the parts are written for both outcomes, so nothing of
   * the previous one stays. The selected state isn't touched.
   */
  setItem(item: QVItemEntity, isInSquad: boolean): void {
    this._playerView.render(item);
    const { Localization } = services;
    const points = Localization.localizeCount('gamemodes.common.points', item.sbsScore);
    this.__score.textContent = Localization.localizeNumber(item.sbsScore);
    // An ARIA label takes the place of the content for screen readers, so the points are repeated
    // in it; otherwise the score would go unheard.
    this.__footer.ariaLabel = Localization.localizeList([localize('tactics.label.slotOptions'), points]);
    this.__tradeWord.textContent = item.isTradeable() ? '' : localize('mark.untradeable');
    this.__squadIndicator.hidden = !isInSquad;
    this.__tradeIndicator.classList.toggle(STYLE_UNTRADEABLE, !item.isTradeable());
    // A score of 0 marks the player, a score of 1 doesn't. That is a matter of looks here: taps
    // are reported either way.
    this.toggleClass(STYLE_INELIGIBLE, item.sbsScore <= 0);
  }

  override setSelected(selected: boolean): void {
    super.setSelected(selected);
    this.toggleClass(STYLE_SELECTED, selected);
    this.__player.ariaCurrent = null; // it's one of several, and the next tap takes it back
    // `null` removes the attribute, so an unselected player isn't announced as an unpressed
    // toggle.
    this.__player.ariaPressed = selected ? 'true' : null;
  }

  isSelected(): boolean {
    return this.hasClass(STYLE_SELECTED);
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    const { CHEVRON_TAP, PLAYER_TAP } = QVOneClickZDCWorkAreaItemView.Event;
    // The target is often a child such as the chevron, hence `contains`, which is also true for
    // the foot itself. A target that is no node counts as a tap on the player.
    const isInFooter = event.target instanceof Node && this.__footer.contains(event.target);
    this._triggerActions(isInFooter ? CHEVRON_TAP : PLAYER_TAP);
  }
}
