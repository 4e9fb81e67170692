/*
 * Shows pictures, a title, a description and rewards above a continue button. At first the owner
 * fills in an introduction with setTitle and setDescription; showLeagues then overwrites both
 * texts, reveals the pictures and puts in a new reward preview. The panel attaches no handler to
 * its button, which the owner reaches through getContinueButton.
 */
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import { QVStandardButtonControl } from '../../../ui/controls/QVStandardButtonControl.ts';
import type { LeagueChoice } from './LeagueChoice.ts';
import './QVLeagueInfoPanelView.css';
import { QVLeagueRewardPreviewView } from './QVLeagueRewardPreviewView.ts';

/** What a tablet shows beside the tiles: an introduction, and then the pair of leagues that is chosen. */
export class QVLeagueInfoPanelView extends KXView {
  private __images!: HTMLElement;
  private _images!: readonly [mens: KXImageView, womens: KXImageView];
  private __title!: HTMLElement;
  private __description!: HTMLElement;
  private __rewards!: HTMLElement;
  private _continueButton!: QVStandardButtonControl;
  private rewardPreview: QVLeagueRewardPreviewView | undefined;

  protected override _generate(): HTMLElement {
    this._images = [this._own(new KXImageView()), this._own(new KXImageView())];
    this._continueButton = this._own(new QVStandardButtonControl());
    this._continueButton.addClass('primary');
    return el(
      'aside.qv-league-info-panel',
      el(
        'header',
        (this.__images = el('div.qv-league-info-panel--images', { hidden: true }, ...this._images)),
        (this.__title = el('h1')),
        (this.__description = el('p')),
      ),
      (this.__rewards = el('div.qv-league-info-panel--rewards')),
      el('footer', this._continueButton),
    );
  }

  override init(): void {
    super.init();
    this._continueButton.init();
    this._continueButton.setText(services.Localization.localize('common.dialog.continue'));
    // Off until there is a choice. As showLeagues doesn't turn it on, that is up to the owner.
    this._continueButton.setInteractionState(false);
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  setDescription(text: string): void {
    this.__description.textContent = text;
  }

  showLeagues({ uriMens, uriWomens, subtitle, description, items, specialRewardText }: LeagueChoice): void {
    // Hidden since _generate, as there are no addresses before the first choice. Once shown, the
    // pictures stay.
    this.__images.hidden = false;
    this._images[0].src = uriMens;
    this._images[1].src = uriWomens;
    this.setTitle(subtitle);
    this.setDescription(description);
    // Each choice gets a preview of its own, so the former one has to go first, or its cards would
    // remain beside the new ones.
    this.rewardPreview?.dealloc();
    this.rewardPreview = new QVLeagueRewardPreviewView();
    this.rewardPreview.init();
    this.rewardPreview.setRewardItems(items);
    // Without a reward item both the list and this text are empty, and the preview is left with
    // its warning as the only text.
    this.rewardPreview.setSpecialRewardText(specialRewardText);
    this.addSubview(this.rewardPreview, this.__rewards);
    this.layoutSubviews();
  }

  getContinueButton(): QVStandardButtonControl {
    return this._continueButton;
  }

  override dealloc(): void {
    // The preview changes with the choice and isn't registered through _own, so it is released by
    // hand.
    this.rewardPreview?.dealloc();
    super.dealloc();
  }
}
