/*
 * Builds a small menu with a player's picture, name and untradeable label above four buttons, and
 * turns taps on the buttons into its own events. The buttons are wired once in init, while texts
 * that depend on the player come later through setItem and setFavouriteButtonLabel. Which optional
 * buttons are visible is decided by the caller. The view changes nothing about the player itself.
 */
import { QVItemUtils } from '../../../cards/search/lists/QVItemUtils.ts';
import { QVSmallPlayerItemView } from '../../../cards/players/QVSmallPlayerItemView.ts';
import { textEnum } from '../../../core/base/enums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { QVGroupButtonControl } from '../../../ui/controls/QVGroupButtonControl.ts';
import './QVOneClickZDCPlayerActionView.css';

/** A player and what can be done with him or her while players are being chosen for a challenge. */
export class QVOneClickZDCPlayerActionView extends KXTargetActionView {
  static readonly Event = textEnum({
    PLAYER_BIO: 'QVOneClickZDCPlayerActionView.Event.PLAYER_BIO',
    FAVOURITE: 'QVOneClickZDCPlayerActionView.Event.FAVOURITE',
    DESELECT: 'QVOneClickZDCPlayerActionView.Event.DESELECT',
    CANCEL: 'QVOneClickZDCPlayerActionView.Event.CANCEL',
  });

  private _playerView!: QVSmallPlayerItemView;
  private __name!: HTMLElement;
  /**
   * Created hidden and with its text already in place, so setItem only has to switch it on or off.
   */
  private __untradeable!: HTMLElement;
  private _btnBio!: QVGroupButtonControl;
  private _btnFavourite!: QVGroupButtonControl;
  private _btnDeselect!: QVGroupButtonControl;
  private _btnCancel!: QVGroupButtonControl;

  protected override _generate(): HTMLElement {
    this._playerView = this._own(new QVSmallPlayerItemView());
    const [bio, favourite, deselect, cancel] = [
      (this._btnBio = this._own(new QVGroupButtonControl())),
      (this._btnFavourite = this._own(new QVGroupButtonControl())),
      (this._btnDeselect = this._own(new QVGroupButtonControl())),
      (this._btnCancel = this._own(new QVGroupButtonControl())),
    ];
    // The order of the buttons in the group is what the user sees, and the one-click test picks
    // the deselect button by its position as third child.
    return el(
      'div.qv-one-click-zdc-player-action-view',
      el('div.qv-one-click-zdc-player-action-view--player', this._playerView),
      (this.__name = el('h1.qv-one-click-zdc-player-action-view--name')),
      (this.__untradeable = el(
        'span.qv-one-click-zdc-player-action-view--untradeable',
        { hidden: true },
        services.Localization.localize('academy.itemdetails.untradeable.label'),
      )),
      el('div.qv-button-group', bio, favourite, deselect, cancel),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    const { PLAYER_BIO, FAVOURITE, DESELECT, CANCEL } = QVOneClickZDCPlayerActionView.Event;
    this._playerView.init();
    this._playerView.supportSecondaryViews = false;
    // Pairs each button with the event it stands for, so that one loop can set them all up alike.
    const buttons = [
      [this._btnBio, PLAYER_BIO],
      [this._btnFavourite, FAVOURITE],
      [this._btnDeselect, DESELECT],
      [this._btnCancel, CANCEL],
    ] as const;
    for (const [button, event] of buttons) {
      button.init();
      // Whether interaction is enabled is asked at the moment of the tap, not when the button is
      // wired. A tap on a disabled menu thus triggers no event, even if the button itself still
      // reports it.
      button.addTarget(this, () => this.isInteractionEnabled() && this._triggerActions(event), EventType.TAP);
    }
    // Only these two labels are the same for everyone. The bio label depends on the player's
    // gender and the favourite label on the current state, so both stay unset until a player is
    // given.
    this._btnDeselect.setText(Localization.localize('zdc.oneclick.playeraction.deselect'));
    this._btnCancel.setText(Localization.localize('popup.cancel'));
    // Deselecting makes sense only for a player who is selected, so the button stays out of sight
    // until the caller asks for it.
    this.setDeselectDisplay(false);
    this.setInteractionState(true);
  }

  /**
   * Can be called again for another player, as each part is overwritten. The favourite button is
   * not touched here and needs its own two calls.
   */
  setItem(item: QVItemEntity): void {
    this._playerView.render(item);
    this._btnBio.setText(services.Localization.localize('navbar.label.playerBio', [], { gender: item.gender }));
    this.__name.textContent = item.getStaticData().name;
    // The label is hidden for a tradeable player and shown for one who is not.
    this.__untradeable.hidden = item.isTradeable();
  }

  setFavouriteButtonLabel(isFavourite: boolean): void {
    this._btnFavourite.setText(services.Localization.localize(QVItemUtils.getFavoriteLabelKey(isFavourite)));
  }

  setFavouriteButtonDisplay(on: boolean): void {
    this._btnFavourite.setDisplay(on);
  }

  setDeselectDisplay(on: boolean): void {
    this._btnDeselect.setDisplay(on);
  }
}
