/*
 * Shows one challenge set as a tile in the hub, with its picture, progress, rewards, status labels
 * and the favorite and preview buttons. The element tree and its child views come from _generate,
 * init wires the buttons, and setData then stores the set that the later calls read. Interaction
 * state and progress follow at once in setData, while texts, images, rewards and labels wait for
 * render. Between renders, onUpdate refreshes just the expiry and refresh labels. The picture of
 * the main reward is swapped during the tile's life, so the tile releases it itself.
 */
import { ZDCRepeatabilityMode } from '../../backend/wire/challenges.ts';
import type { QVItemView } from '../../cards/QVItemView.ts';
import { QVItemViewFactory } from '../../cards/QVItemViewFactory.ts';
import { QVProgressBarView } from '../../cards/lists/tables/QVProgressBarView.ts';
import { textEnum } from '../../core/base/enums.ts';
import { AssetLocationUtils } from '../../items/AssetLocationUtils.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { QVRewardVO } from '../../items/rewards/QVRewardVO.ts';
import { TileRewardListView } from '../../objectives/screens/rewards/TileRewardListView.ts';
import { services } from '../../registries.ts';
import { GameRewardStyle } from '../../store/rewards/GameRewardStyle.ts';
import { createPackPicture, createTokenPicture } from '../../store/rewards/rewardPictures.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import { KXImageView } from '../../ui/controls/images/KXImageView.ts';
import { QVImageButtonControl } from '../../ui/controls/QVImageButtonControl.ts';
import { QVTileView } from '../../ui/controls/tiles/QVTileView.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { QVSquadBuildingSetStatusLabelView } from './QVSquadBuildingSetStatusLabelView.ts';
import { QVZDCFavoriteButtonControl } from './QVZDCFavoriteButtonControl.ts';
import './QVZDCSetTileView.css';

/**
 * Turns a fraction into the value that the progress bar is given, so a half becomes 50.
 */
const PERCENT = 100;
/**
 * Stands in when the set's own image fails to load.
 */
const DEFAULT_PICTURE = 'images/zdc/logo_ZDC_home_tile.png';

/** A set of challenges: how far the user is with it, and what it pays. */
export class QVZDCSetTileView extends QVTileView {
  static readonly Event = textEnum({ PREVIEW_SELECTED: 'QVZDCSetTileView.Event.PREVIEW_SELECTED' });

  private _image!: KXImageView;
  private _favoriteButton!: QVZDCFavoriteButtonControl;
  private _previewButton!: QVImageButtonControl;
  private __scoreIcon!: HTMLElement;
  private __figure!: HTMLElement;
  private _progress!: QVProgressBarView;
  private __rewardsHeader!: HTMLElement;
  private _rewardList!: TileRewardListView;
  private __mainReward!: HTMLElement;
  private _repeatability!: QVSquadBuildingSetStatusLabelView;
  private _refresh!: QVSquadBuildingSetStatusLabelView;
  private _expiry!: QVSquadBuildingSetStatusLabelView;
  private data: QVZDCSetEntity | undefined;
  /**
   * The card, pack or token picture that is now in __mainReward. It isn't passed to _own like the
   * other children, so showPicture and dealloc have to release it. It stays undefined until a
   * reward with a picture is shown.
   */
  private picture: KXView | undefined;

  /**
   * The element fields are assigned inline while the tree is built, some of them in
   * createRewardContent, so nothing that writes to them may run earlier.
   */
  protected override _generate(): HTMLElement {
    this._image = this._own(new KXImageView());
    this._image.addClass('set-image');
    this._favoriteButton = this._own(new QVZDCFavoriteButtonControl());
    this._previewButton = this._own(new QVImageButtonControl());
    this._previewButton.addClass('info-btn');
    this._progress = this._own(new QVProgressBarView());
    this._progress.addClass('rounded zdc-set-progress');
    this._rewardList = this._own(new TileRewardListView());
    this._repeatability = this._own(new QVSquadBuildingSetStatusLabelView());
    this._refresh = this._own(new QVSquadBuildingSetStatusLabelView());
    this._expiry = this._own(new QVSquadBuildingSetStatusLabelView());
    return el(
      'div.tile.col-1-2-md.col-1-1.qv-zdc-set-tile-view',
      el(
        'div.content-container',
        el(
          'div.tileHeader',
          this._image,
          el('div.kx-logo'),
          el('h2.tileTitle', (this.__title = el('span'))),
          el('div.zdc-set--buttons', this._previewButton, this._favoriteButton),
        ),
        this.createRewardContent(),
      ),
      el('div.zdc-status-container', this._repeatability, this._refresh, this._expiry),
    );
  }

  override init(): void {
    super.init();
    this._favoriteButton.init();
    this._previewButton.init();
    this._previewButton.setAccessibleName(services.Localization.localize('zdc.sets.preview.title'));
    this._previewButton.addTarget(this, this._ePreviewTapped, EventType.TAP);
    // Many tiles carry the same two buttons, so each button points to the title of its tile, which
    // tells assistive technology which set it belongs to.
    for (const button of [this._favoriteButton, this._previewButton]) {
      button.getRootElement().ariaDescribedByElements = [this.__title];
    }
  }

  getData(): QVZDCSetEntity | undefined {
    return this.data;
  }

  /**
   * Must come after the elements exist, because it writes the progress at once, and before render,
   * which returns early without a set. A complete set can no longer be interacted with.
   */
  setData(set: QVZDCSetEntity): void {
    this.data = set;
    this.setInteractionState(!set.isComplete());
    this.showProgress(set);
    this._favoriteButton.setData(set);
    // A complete set loses the preview button, whether or not it has a preview image.
    this._previewButton.setDisplay(set.getPreviewImageId() !== '' && !set.isComplete());
    this.toggleClass('production-tagged', set.isFeatured);
  }

  render(): void {
    const set = this.data;
    if (!set) return;
    this._rewardList.render(set.awards);
    // The first award appears twice, in the list and in the column of the main reward. Without
    // awards the column is left as it is.
    if (set.awards[0]) this.showMainReward(set.awards[0]);
    this.__content.textContent = set.description;
    this.__rewardsHeader.textContent = services.Localization.localize('zdc.rewards.title');
    this._repeatability.showRepeatability(set);
    this._refresh.showRefresh(set);
    // A complete set shows no expiry. Otherwise the label appears for a set that doesn't expire,
    // or for one whose expiry is marked as visible.
    this._expiry.setDisplay(!set.isComplete() && (set.notExpirable || set.isExpiryVisible));
    this._expiry.showExpiry(set);
    // The handler is in place before src is set, so a failure can't slip by. It removes itself
    // before it asks for the default picture; if that failed too, the handler would otherwise run
    // again and again.
    this._image.onerror = () => {
      this._image.onerror = undefined;
      this._image.src = DEFAULT_PICTURE;
    };
    this._image.src = AssetLocationUtils.getSquadBuildingSetImageUri(set.assetId);
    const startsOver = set.repeatabilityMode === ZDCRepeatabilityMode.REFRESH;
    this.toggleClass('complete', set.isComplete());
    // A complete set that starts over is waiting for its next period and gets both classes. A
    // complete set in another mode gets just 'complete'.
    this.toggleClass('refresh-cooldown', set.isComplete() && startsOver);
  }

  /** To be called every second. */
  onUpdate(): void {
    // The tile may be ticked before it has a set, hence the optional chaining. Labels are
    // rewritten alone, without the cost of a whole render.
    const set = this.data;
    if (set?.isExpiryVisible) this._expiry.setExpiryText(true, set.getTimeRemaining());
    if (set?.repeatabilityMode === ZDCRepeatabilityMode.REFRESH) this._refresh.showRefresh(set);
  }

  override dealloc(): void {
    this.picture?.dealloc();
    this.picture = undefined;
    this.data = undefined;
    super.dealloc();
  }

  protected override _getButtonPart(): HTMLElement {
    return this.__title;
  }

  private createRewardContent(): HTMLElement {
    return el(
      'div.reward-content',
      el(
        'div.objective-column',
        el(
          'div.challenge',
          (this.__content = el('p.tileContent')),
          el(
            'div.qv-zdc-set-tile-view--progress-block.k-progress',
            this._progress,
            (this.__scoreIcon = el('i.qv-zdc-set-tile-view--score-icon')),
            (this.__figure = el('span.qv-zdc-set-tile-view--score-value')),
          ),
        ),
        el('div.group-rewards', (this.__rewardsHeader = el('h3.rewards-header.k-unseen')), this._rewardList),
      ),
      el('div.reward-column', (this.__mainReward = el('div.main-reward'))),
    );
  }

  /**
   * One-click sets are measured by their score, with the icon beside the figure; other sets by
   * their finished challenges. With 3 of 4 challenges done, the bar gets (3 / 4) * 100 = 75.
   */
  private showProgress(set: QVZDCSetEntity): void {
    const { Localization } = services;
    const isOneClick = set.isOneClickZDC();
    this.__scoreIcon.hidden = !isOneClick;
    if (isOneClick) {
      const scores = [set.totalSubmittedScore, set.scoreRequirement].map((score) => Localization.localizeNumber(score));
      this.__figure.textContent = Localization.localize('zdc.requirements.fraction', scores);
      this._progress.setProgress(PERCENT * set.getScoreProgress());
      return;
    }
    const { challengesCompletedCount: done, challengesCount: count } = set;
    this.__figure.textContent = Localization.localize('zdc.sets.zdcsCompleteness', [done, count]);
    // For a set without challenges the division would be 0 / 0, which is NaN, so the bar gets 0
    // instead.
    this._progress.setProgress(count > 0 ? (done / count) * PERCENT : 0);
  }

  /**
   * The first kind that matches wins, so a reward with an item is shown as a card whatever else it
   * is. Coins and XP need just a class on the element, while an event token gets both a class and
   * a picture. Any other kind adds nothing.
   */
  private showMainReward(reward: QVRewardVO): void {
    const { COIN, XP, EVENT_TOKEN } = GameRewardStyle;
    if (reward.item) this.showItem(reward.item);
    else if (reward.isPack) this.showPicture(createPackPicture(reward));
    else if (reward.isCoin) this.__mainReward.classList.add(COIN);
    else if (reward.isXP) this.__mainReward.classList.add(XP);
    else if (reward.isEventToken) {
      this.__mainReward.classList.add(EVENT_TOKEN);
      this.showPicture(createTokenPicture(reward));
    }
  }

  private showItem(item: QVItemEntity): void {
    // The cast promises more than is known, since the picture may also be that of a pack or token.
    // The check for 'canRender' sorts those out before the method is called.
    const former = this.picture as QVItemView | undefined;
    const card = former && 'canRender' in former && former.canRender(item) ? former : this.createCard(item);
    card.render(item);
    // A reused card is in the column already. Handing it to showPicture would deallocate the card
    // that has just been rendered.
    if (card !== former) this.showPicture(card);
  }

  /**
   * The card is returned initialised but empty; showItem renders the item into it, as it does with
   * a reused card.
   */
  private createCard(item: QVItemEntity): QVItemView {
    const card = QVItemViewFactory.createSmallItem(item);
    card.init();
    card.supportSecondaryViews = false;
    return card;
  }

  /**
   * Takes over the picture. The former one is deallocated first, because the field holds the
   * tile's reference to it and is about to be overwritten.
   */
  private showPicture(picture: KXView): void {
    this.picture?.dealloc();
    this.picture = picture;
    this.__mainReward.append(picture.getRootElement());
  }

  private _ePreviewTapped(): void {
    const { PREVIEW_SELECTED } = QVZDCSetTileView.Event;
    // The event carries the image id, so a listener doesn't have to ask the tile for its set.
    if (this.data) this._triggerActions(PREVIEW_SELECTED, { previewImageId: this.data.getPreviewImageId() });
  }
}
