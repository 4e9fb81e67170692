/*
 * Draws one reward as a picture with its amount, its description and the modes that it counts in.
 * A render fills the base parts first, then picks a picture, swaps it for the earlier one and
 * writes the texts beside it. The view owns the picture and the console warning, and disposes of
 * both with itself. Subclasses change the result by overriding how a card is made and where the
 * amount goes. The elements come into being with the view's set-up, so init has to precede the
 * first render.
 */
import { JWGameMode } from '../../../backend/wire/objectives.ts';
import type { Gen4Console } from '../../../backend/user/Gen4Console.ts';
import { PurchaseDealType } from '../../../backend/wire/store.ts';
import { QVItemViewFactory } from '../../../cards/QVItemViewFactory.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { QVPackGraphicView } from '../../../store/effects/QVPackGraphicView.ts';
import { GameRewardStyle } from '../../../store/rewards/GameRewardStyle.ts';
import { createTokenPicture } from '../../../store/rewards/rewardPictures.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { QVIconLabelView } from '../../../ui/controls/texts/QVIconLabelView.ts';
import { JWRewardVO } from '../../data/rewards/JWRewardVO.ts';
import { BaseRewardView } from './BaseRewardView.ts';
import { JWMetaRewardBundleView } from './JWMetaRewardBundleView.ts';
import './JWRewardView.css';
import type { AnyReward } from './offeredRewards.ts';
import { describeRewardWithAmount, findAmount, isEventToken } from './rewardTexts.ts';

/** The codes of the modes that can use an item. */
const JWRewardGameModeKey: Readonly<Partial<Record<string, JWGameMode>>> = {
  CAREER_MANAGER: JWGameMode.CAREER_MANAGER,
  CAREER_PLAYER: JWGameMode.CAREER_PLAYER,
  CLUB: JWGameMode.CLUB,
  VOQ: JWGameMode.VOQ,
  KELVOR: JWGameMode.KELVOR,
};

/**
 * The enum's value is part of the text key, so a new value needs a text of its own: CLUB reads
 * meta.gameMode.CLUB.
 */
function nameMode(mode: JWGameMode): string {
  return services.Localization.localize(`meta.gameMode.${mode}`);
}

/** The modes in which the reward counts. */
function nameModes({ gameMode, jwItem }: JWRewardVO): string {
  const { locale } = services.Localization;
  // Without an item, or with an item that lists no modes, the reward's own mode is the only one
  // named.
  if (!jwItem?.gameModes) return nameMode(gameMode);
  // An unknown code yields an empty array, which flatMap drops. From CLUB|OTHER|VOQ two names are
  // left, and if no code is known the line ends up empty.
  const names = jwItem.gameModes.split('|').flatMap((code) => {
    const mode = JWRewardGameModeKey[code];
    return mode ? nameMode(mode) : [];
  });
  const format = new Intl.ListFormat(locale.language, { style: 'narrow' });
  // For languages read from right to left the names are turned round in a copy, so CLUB, VOQ
  // becomes VOQ, CLUB before the list is joined.
  return format.format(locale.isRTL() ? names.toReversed() : names);
}

/** One reward, large: its picture, what it is and where it counts. */
export class JWRewardView extends BaseRewardView {
  private __content!: HTMLElement;
  private __label!: HTMLElement;
  private __mode!: HTMLElement;
  /**
   * Owned by this view: replaced through showPicture and disposed of in dealloc. Undefined while
   * the style sheet or a token drawing does the work.
   */
  private picture: KXView | undefined;
  /**
   * Made at most once in the life of the view and kept over later renders.
   */
  private warning: QVIconLabelView | undefined;

  /**
   * Also sets the asset, value and description elements that this class uses without declaring
   * them, so an override has to provide these too. The asset stays the first child.
   */
  protected override _generate(): HTMLElement {
    return el(
      'div.jw-meta-reward-view',
      (this.__asset = el('div.jw-meta-reward-view--asset')),
      (this.__content = el(
        'div.jw-meta-reward-view--content',
        (this.__label = el('div.jw-meta-reward-view--label')),
        (this.__mode = el('div.jw-meta-reward-view--mode')),
        el(
          'div.jw-meta-reward-view--title',
          (this.__value = el('span.jw-reward-icon-view--value')),
          (this.__description = el('span')),
        ),
      )),
    );
  }

  /**
   * May be called again on the same view. Hiding the value hides the modes as well, whatever
   * hideGameMode says.
   */
  override render(
    reward: AnyReward,
    hideDescription = false,
    hideGameMode = false,
    hideValue = false,
    gen4Console?: Gen4Console,
  ): void {
    super.render(reward, hideDescription);
    this._showKind(reward);
    this.showPicture(this.createPicture(reward));
    const amount = hideValue ? undefined : findAmount(reward);
    // Emptied first because _showAmount may write to the description instead, which would leave an
    // earlier reward's number standing.
    this.__value.textContent = '';
    // Compared with undefined so that an amount of 0 is still shown.
    if (amount !== undefined) this._showAmount(reward, amount, hideDescription);
    const isOfSeason = reward instanceof JWRewardVO;
    // Only season rewards carry a mode. For the others the line is emptied, which also removes
    // what an earlier render wrote.
    this.__mode.textContent = isOfSeason && !hideGameMode && !hideValue ? nameModes(reward) : '';
    // The user of this app takes its own mode for granted; style sheets may leave that line out.
    this.__mode.classList.toggle('own', isOfSeason && reward.gameMode === JWGameMode.VOQ);
    // Hidden only when all three parts are, as in the small thumbs of the reward stage. The
    // console warning sits in the same element and would vanish with it.
    this.__content.hidden = hideDescription && hideGameMode && hideValue;
    this.addClass(`${GameRewardStyle.REWARD} small`);
    if (isOfSeason && gen4Console) this.warnOfConsole(reward, gen4Console);
  }

  /** Shows one picture for several rewards. */
  renderBundle(): void {
    // The bundle becomes this view's picture, so a later render or dealloc disposes of it like any
    // other. The texts are left as they are.
    const bundle = new JWMetaRewardBundleView();
    bundle.render(services.Localization.localize('meta.reward.bundle'));
    this.addClass(`${GameRewardStyle.REWARD} small`);
    this.showPicture(bundle);
  }

  setLabel(text: string): void {
    this.__label.textContent = text;
  }

  override dealloc(): void {
    this.picture?.dealloc();
    this.warning?.dealloc();
    super.dealloc();
  }

  /** The picture alone, for what is to be done with it outside of this view. */
  getPicture(): HTMLElement {
    return this.__asset;
  }

  /** What is counted takes the form that goes with the number. */
  protected _showAmount(reward: AnyReward, amount: number, hideDescription: boolean): void {
    // With the description hidden, the bare number goes to the value element. Otherwise the
    // description is overwritten by a text that includes the amount, and the value stays empty.
    if (hideDescription) this.setValue(amount);
    else this.__description.textContent = describeRewardWithAmount(reward);
  }

  /**
   * The hook for the size of the card. The caller takes over the returned view and disposes of it.
   */
  protected _createCard(item: QVItemEntity): KXView {
    const card = QVItemViewFactory.createSmallItem(item);
    card.init();
    card.render(item);
    return card;
  }

  private showPicture(picture: KXView | undefined): void {
    // The old picture is released even if there is no new one, so passing undefined clears the
    // ownership.
    this.picture?.dealloc();
    this.picture = picture;
    if (picture) this.__asset.append(picture.getRootElement());
  }

  /** None for what the style sheet draws by its kind. */
  private createPicture(reward: AnyReward): KXView | undefined {
    const isOfSeason = reward instanceof JWRewardVO;
    const item = isOfSeason ? reward.qvItem : reward.item;
    // The order decides when several conditions hold: an item's card comes before a pack, a pack
    // before an event token, and the kinds known only to the season come last.
    if (item) return this._createCard(item);
    if (reward.isPack)
      return this.createPack(isOfSeason ? reward.packAssetId : Number(reward.assetId), reward.tradable);
    if (isEventToken(reward)) return createTokenPicture(reward);
    if (!isOfSeason) return undefined;
    // This draws the token itself and hands back no view, so the method goes on to return
    // undefined and nothing is appended.
    if (reward.isPremiumPassToken) this._showToken(reward, 'rendered');
    else if (reward.jwItem) {
      // A bare element whose image comes from its classes. An item without an icon still gets the
      // element.
      const icon = new KXView();
      icon.addClass(`${this.getJWRewardItemIconClass(reward.jwItem)} meta-reward-icon`);
      return icon;
    }
    return undefined;
  }

  private createPack(assetId: number, isTradable: boolean): KXView {
    const pack = new QVPackGraphicView();
    pack.init();
    // A negative id, or the NaN that a non-numeric asset id turns into, leaves the background
    // unset.
    if (assetId >= 0) pack.setPackBackground(assetId);
    pack.setTradable(isTradable);
    pack.setPromo(PurchaseDealType.REGULAR, false);
    return pack;
  }

  /** Some modes don't let the old consoles use what they grant. */
  private warnOfConsole({ gameMode }: JWRewardVO, console: Gen4Console): void {
    // A second render stops here once the warning exists, so it isn't appended twice. Modes other
    // than these two get none.
    if (this.warning || (gameMode !== JWGameMode.CLUB && gameMode !== JWGameMode.KELVOR)) return;
    this.warning = new QVIconLabelView();
    this.warning.setIconClass('exclamation_mark');
    this.warning.setText(services.Localization.localize(`meta.reward.gen4Warning.${console}`));
    this.__content.append(this.warning.getRootElement());
  }
}
