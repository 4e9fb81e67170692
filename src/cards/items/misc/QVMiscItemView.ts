/*
 * Draws the cards of miscellaneous items from a table of kinds. A kind pairs a test for items with
 * style classes and texts, and findKind hands the first match to the steps of a render. The
 * inherited renderItem asks for the shell, then the picture and, on the large card, the texts;
 * after that the kind's classes are added. An item that no kind accepts still gets a shell, a
 * picture and its static name.
 */
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { EventTokenIconVariant } from '../../../items/enums/itemEnums.ts';
import type { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVItemRarityDTO } from '../../../items/reference/QVItemRarityDTO.ts';
import { localize, localizeCount } from '../../../core/texts/localize.ts';
import { QVEventTokenIconView } from '../../QVEventTokenIconView.ts';
import { ThingItemView } from '../things/ThingItemView.ts';
import './QVMiscItemView.css';

interface MiscKind {
  readonly accepts: (item: QVItemEntity) => boolean;
  /** The style class of its own card, which stands in for a shell and a picture. */
  readonly card?: string;
  /** The style class of its sign. */
  readonly icon?: string;
  /**
   * The first text becomes the card's name and the others the lines below it; a small card doesn't
   * ask for them.
   */
  readonly getTexts: (item: QVItemEntity) => readonly string[];
}

const countAmount = (key: string, item: QVItemEntity): string => localizeCount(key, item.getStaticData().amount);

function getPackName(item: QVItemEntity): string {
  const { amount } = item.getStaticData();
  const isOnLoan = item.getStaticData().hasLoanPackDescription();
  // An amount of 3 gives VOQ_STORE_PACK_3_NAME_MOBILE; a pack on loan has one text whatever its
  // amount.
  return localize(isOnLoan ? 'card.desc.FreeLoanPackDesc' : `VOQ_STORE_PACK_${amount}_NAME_MOBILE`);
}

/** The first one that accepts an item is its own. */
const kinds: readonly MiscKind[] = [
  {
    accepts: (item) => item.isPlayerPickItem(),
    card: 'player-pick',
    getTexts: () => [localize('card.title.playerpicks')],
  },
  {
    accepts: (item) => item.isAcademyUnlockToken(),
    card: 'academy-unlock',
    getTexts: (item) => [localize(item.getStaticData().description)],
  },
  {
    accepts: (item) => item.isPremiumPassToken(),
    card: 'premium-pass-token',
    // The item's description is used as a key; when it is empty, the default key takes its place.
    getTexts: (item) => [
      localize('card.title.premiumpasstoken'),
      localize(item.getStaticData().description || 'card.desc.misc.premiumpasstoken.short.default'),
    ],
  },
  {
    accepts: (item) => item.isEventTokenConsumable(),
    icon: 'eventToken',
    getTexts: (item) => [
      localize(item.displayName || 'currency.eventToken.fallback'),
      countAmount('card.desc.misc.eventtokens.short', item),
    ],
  },
  {
    accepts: (item) => item.isFreePack(),
    getTexts: (item) => [localize('card.title.unlock'), getPackName(item)],
  },
  {
    accepts: (item) => item.isFreeCoins(),
    icon: 'freeCoins',
    // The static name is shown as it stands, while an evolution's description is a key that still
    // goes through localize.
    getTexts: (item) => [item.getStaticData().name, countAmount('card.desc.misc.coins', item)],
  },
  {
    accepts: (item) => item.isFreeXp(),
    getTexts: (item) => [item.getStaticData().name, countAmount('card.desc.misc.xp', item)],
  },
  {
    accepts: (item) => item.isDraftToken(),
    icon: 'draftToken',
    getTexts: (item) => [item.getStaticData().name, localize('card.desc.misc.drafttoken')],
  },
];

function findKind(item: QVItemEntity): MiscKind | undefined {
  return kinds.find(({ accepts }) => accepts(item));
}

/** The card of something that turns into something else: coins, packs, picks and tokens. */
export abstract class QVMiscItemView extends ThingItemView {
  protected override get _kind(): string {
    return 'misc';
  }

  override canRender(item: QVItemEntity): boolean {
    // The two academy tokens left out here are the ones that the token cards accept in their own
    // canRender.
    return item.isMiscItem() && !item.isAcademySlotRepeatToken() && !item.isAcademyCosmeticUnlockToken();
  }

  /**
   * A kind with its own card sets neither background nor picture, so those of the item before have
   * to go here. Otherwise a player pick rendered after coins would keep the coins' shell.
   */
  override resetRender(): void {
    super.resetRender();
    this._clearBackground();
    this._showPicture('');
  }

  override renderItem(item: QVItemEntity, rarity: QVItemRarityDTO): void {
    super.renderItem(item, rarity);
    const { card, icon } = findKind(item) ?? {};
    if (card) this.addRenderClass(card);
    // The sign is an element of its own, so the class goes there and not on the card.
    if (icon) this.addRenderClass(icon, this.__icon);
  }

  getImageUrl(subtype: ItemSubType, assetId: number): string {
    return AssetLocationUtils.getMiscImageUri(subtype, assetId);
  }

  protected override _hasShell(item: QVItemEntity): boolean {
    // An item without a kind ends up as undefined too and so keeps its shell.
    return findKind(item)?.card === undefined;
  }

  protected override _renderPicture(item: QVItemEntity): void {
    // The inherited renderItem calls this for items without a shell as well, so they have to be
    // turned away here.
    if (!this._hasShell(item)) return;
    if (item.isEventTokenConsumable()) {
      const token = item.guidAssetId === '' ? undefined : { assetId: item.guidAssetId };
      QVEventTokenIconView.applyToImage(this._mainImage, token, EventTokenIconVariant.RENDERED);
    } else if (item.isFreeXp()) {
      // As a render class it is taken off again by resetRender, so the next item's picture doesn't
      // inherit it.
      this.addRenderClass('sp-icon', this._mainImage.getRootElement());
      this._showPicture('images/rewards/season-points.png');
    } else {
      this._showPicture(this.getImageUrl(item.subtype, item.getStaticData().assetId));
    }
  }

  protected override _getTexts(item: QVItemEntity): readonly string[] {
    return findKind(item)?.getTexts(item) ?? [item.getStaticData().name];
  }
}
