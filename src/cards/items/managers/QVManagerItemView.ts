/*
 * Draws a manager's card from HTML texts and a canvas of layers, with a main side and a side for
 * nation and league. renderItem writes the texts, hands size and colours to the canvas and then
 * starts loading the shell, portrait, flag and league. Each layer's place is noted in the
 * inherited assets map before its picture is requested, and a failed load looks it up there to try
 * a common picture once. setItemInfoState turns the card by switching the HTML parts and the
 * canvas together.
 */
import { UIItemInfoState } from '../../../core/constants/interfaceEnums.ts';
import { DOMKit } from '../../../core/utils/DOMKit.ts';
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { ItemViewSize, UIThemeVariation } from '../../../items/enums/itemEnums.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import type { QVItemRarityDTO } from '../../../items/reference/QVItemRarityDTO.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import { cardSizes } from '../../canvas/cardSizes.ts';
import { ItemAssetType } from '../../canvas/ItemAssetType.ts';
import { QVItemCanvasDTO, type LayerPlace } from '../../canvas/QVItemCanvasDTO.ts';
import { QVItemView } from '../../QVItemView.ts';
import { showPicture } from '../things/showPicture.ts';
import { QVItemManagerCanvasView } from './QVItemManagerCanvasView.ts';
import './QVManagerItemView.css';

const { MAIN, FLAG, LEAGUE } = ItemAssetType;
const { DEFAULT_ASSET_ID, DEFAULT_BRONZE_ASSET_ID, DEFAULT_SILVER_ASSET_ID, DEFAULT_GOLD_ASSET_ID } = QVItemEntity;

/** Where the layers lie that don't cover the whole card. */
const places: Readonly<Record<ItemViewSize, Readonly<Partial<Record<ItemAssetType, LayerPlace>>>>> = {
  [ItemViewSize.LARGE]: {
    [MAIN]: { xPos: 16, yPos: -6, width: 140, height: 140 },
    [FLAG]: { xPos: 15, yPos: 36, width: 20.8, height: 15.6 },
    [LEAGUE]: { xPos: 14, yPos: 58, width: 23, height: 23 },
  },
  [ItemViewSize.SMALL]: {
    [MAIN]: { xPos: 12, yPos: -1, width: 80, height: 80 },
    [FLAG]: { xPos: 23, yPos: 83.4, width: 14, height: 10.5 },
    [LEAGUE]: { xPos: 45, yPos: 81.6, width: 14, height: 14 },
  },
};

/**
 * One row of the nation and league side: renderItem writes the name, while setFlag and setLeague
 * fill the picture.
 */
interface Origin {
  readonly picture: KXImageView;
  readonly name: HTMLElement;
}

/** The card of a manager. On its other side it tells the nation and the league that the manager counts for. */
export abstract class QVManagerItemView extends QVItemView {
  protected override _canvas!: QVItemManagerCanvasView;
  private __position!: HTMLElement;
  private __itemName!: HTMLElement;
  private __managerText!: HTMLElement;
  private __mainViewDiv!: HTMLElement;
  private __bioViewDiv!: HTMLElement;
  private nation!: Origin;
  private league!: Origin;

  protected abstract get _size(): ItemViewSize;

  protected override _generate(): HTMLElement {
    // Any size but large gets the small class.
    const sizeClass = this._size === ItemViewSize.LARGE ? 'large' : 'small';
    const createOrigin = (): Origin => ({ picture: this._own(new KXImageView()), name: el('span') });
    const toRow = ({ picture, name }: Origin): HTMLElement => el('div.qv-item-row', picture, name);
    this.nation = createOrigin();
    this.league = createOrigin();
    return el(
      'div',
      { className: `${sizeClass} manager staff item` },
      (this._canvas = this._own(new QVItemManagerCanvasView())),
      (this.__position = el('div.position')),
      (this.__itemName = el('div.name', { lang: 'en' })),
      (this.__mainViewDiv = el('div.mainView', (this.__managerText = el('p.infoRow')))),
      (this.__bioViewDiv = el('div.bioView', toRow(this.nation), toRow(this.league))),
    );
  }

  override init(): void {
    super.init();
    // The canvas is made in _generate, so the element must have been built by the time this runs.
    this._canvas.init();
  }

  override canRender(item: QVItemEntity): boolean {
    return item.isManager();
  }

  /**
   * Replaces the inherited reset with nothing; renderItem sets all five texts anew for each item.
   */
  override resetRender(): void {}

  override renderItem(item: QVItemEntity, rarity: QVItemRarityDTO): void {
    const { Localization: texts } = services;
    const { gender, leagueId, nationId } = item;
    this.__position.textContent = texts.localize('cards.cardfrontlarge.manager');
    this.__itemName.textContent = item.getStaticData().name;
    this.__managerText.textContent = texts.localize('cards.cardfront.manager', [], { gender });
    this.nation.name.textContent = QVLocalizationUtil.nationIdToName(nationId, texts);
    this.league.name.textContent = QVLocalizationUtil.leagueIdToName(leagueId, texts);

    const colors = rarity.getLargeColorMap(item.getTier());
    this.applyColors(colors);
    // Size and colours go to the canvas before any layer is requested, so they are in place when
    // pictures arrive.
    this._canvas.setSize(this._size);
    this._canvas.setColorMap(colors);
    // An invalid item keeps its texts and colours but loads no pictures at all.
    if (!item.isValid()) return;
    this.setShell(item, this._size);
    this.setLayer(MAIN, AssetLocationUtils.getPortraitImageUri(item.databaseId), item);
    this.setFlag(item);
    // Without a colour map the league takes the light picture, while the flag, called without a
    // second argument, takes the dark one.
    this.setLeague(item, colors?.useLightCrest ?? true);
  }

  setFlag(item: QVItemEntity, isLight = false): void {
    const address = AssetLocationUtils.getFlagImageUri(item.nationId, toTheme(isLight));
    this.setLayer(FLAG, address, item);
    // The same address serves twice, as a canvas layer for the main side and as an image in the
    // nation row. The row has its own fallback, since onLoadAssetError deals only with the layers.
    showPicture(this.nation.picture, address, AssetLocationUtils.getFlagImageUri(DEFAULT_ASSET_ID));
  }

  setLeague(item: QVItemEntity, isLight = false): void {
    const address = AssetLocationUtils.getLeagueImageUri(item.leagueId, toTheme(isLight));
    this.setLayer(LEAGUE, address, item);
    // As with the flag, the row's image gets its fallback here, apart from the layer's.
    showPicture(this.league.picture, address, AssetLocationUtils.getLeagueImageUri(DEFAULT_ASSET_ID));
  }

  override getAssetDimensions(type: ItemAssetType, dynamic = false): QVItemCanvasDTO {
    // Types without an entry in places cover the whole card from 0, 0. A flag on the large card
    // gets 15, 36 with 20.8 by 15.6; a shell layer on the same card gets the full card size.
    const place = places[this._size][type] ?? { xPos: 0, yPos: 0, ...cardSizes[this._size] };
    return new QVItemCanvasDTO({ dynamic, ...place });
  }

  override setItemInfoState(state: UIItemInfoState): void {
    // Every state other than MAIN shows the nation and league side.
    const isMain = state === UIItemInfoState.MAIN;
    DOMKit.toggleDisroroDezov(this.__position, isMain);
    DOMKit.toggleDisroroDezov(this.__mainViewDiv, isMain);
    DOMKit.toggleDisroroDezov(this.__bioViewDiv, !isMain);
    DOMKit.toggleClass(this.__itemName, 'main-view', isMain);
    // A canvas that hasn't rendered yet has no picture to change, so the state is passed on only
    // after that.
    if (this._canvas.hasRendered) this._canvas.setState(state);
  }

  /** What has no picture shows the common one; without that the card does without it. */
  protected override onLoadAssetError(type: string, item: QVItemEntity): void {
    const address = getCommonPicture(type, item);
    // Present because setLayer stores the place before loading; without it there would be nowhere
    // to put the common picture.
    const missing = this.assets.get(type);
    if (address && missing) {
      // The second try gets a new record with the place of the failed one, so the common picture
      // lands exactly where the own one would have.
      this._putLayer(type, new QVItemCanvasDTO(missing));
      // The callback settles the layer as empty if the common picture fails too. Coming back to
      // this method instead would ask for the same address over and over.
      this.loadAsset(address, type, item, () => this.settleLayer(type, undefined, item));
    } else {
      // Types without a common picture are settled at once, so the card doesn't go on waiting for
      // them.
      this.settleLayer(type, undefined, item);
    }
  }

  private setLayer(type: ItemAssetType, address: string, item: QVItemEntity): void {
    // The place has to be stored before the load starts, as the handling of a failure reads it.
    this.assets.set(type, this.getAssetDimensions(type));
    this.loadAsset(address, type, item);
  }
}

function toTheme(isLight: boolean): UIThemeVariation {
  return isLight ? UIThemeVariation.LIGHT : UIThemeVariation.DARK;
}

/**
 * Gives the address that replaces a failed layer, or undefined where there is none, as for any
 * type but flag, league and portrait. The common portrait goes by rating: bronze is tested first,
 * then silver, and whatever is left counts as gold. A rating of 64 gives bronze, 65 silver and 75
 * gold.
 */
function getCommonPicture(type: string, item: QVItemEntity): string | undefined {
  if (type === FLAG) return AssetLocationUtils.getFlagImageUri(DEFAULT_ASSET_ID);
  if (type === LEAGUE) return AssetLocationUtils.getLeagueImageUri(DEFAULT_ASSET_ID);
  if (type !== MAIN) return undefined;
  if (item.isBronzeRating()) return AssetLocationUtils.getPortraitImageUri(DEFAULT_BRONZE_ASSET_ID);
  return AssetLocationUtils.getPortraitImageUri(
    item.isSilverRating() ? DEFAULT_SILVER_ASSET_ID : DEFAULT_GOLD_ASSET_ID,
  );
}
