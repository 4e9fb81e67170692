/*
 * Turns an item into a player's card: a canvas with picture layers, texts over it, a status tag
 * and, on demand, one side face. renderItem keeps the current player with his position, chooses
 * colours and shell, puts the layers on the canvas and fills texts and marks. setItemInfoState
 * then uses that kept player to build a side face or return to the main one. What the card says of
 * itself is put together from the facts of the face and the chemistry dots, and passed on only
 * when it changes. Subclasses give the size and may add to the main view.
 */
import { UIItemInfoState } from '../../core/constants/interfaceEnums.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { ItemPile, ItemViewSize, type PlayerPosition } from '../../items/enums/itemEnums.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { Color, QVItemRarityColorMapDTO } from '../../items/reference/QVItemRarityColorMapDTO.ts';
import type { QVItemRarityDTO } from '../../items/reference/QVItemRarityDTO.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import type { KXView } from '../../ui/base/KXView.ts';
import type { ItemAssetType } from '../canvas/ItemAssetType.ts';
import { QVItemAnimationCanvasDTO } from '../canvas/QVItemAnimationCanvasDTO.ts';
import { QVItemCanvasDTO } from '../canvas/QVItemCanvasDTO.ts';
import type { CardSlot } from '../CardSlot.ts';
import { QVAnimatedItemView } from '../QVAnimatedItemView.ts';
import { QVItemView } from '../QVItemView.ts';
import { describeFace } from './faces/describeFace.ts';
import { PlayerBioFaceView } from './faces/PlayerBioFaceView.ts';
import type { ChemistryBreakdown, PlayerFaceView, PlayerOnCard } from './faces/PlayerFaceView.ts';
import { PlayerStatsFaceView } from './faces/PlayerStatsFaceView.ts';
import { PlayerStrengthFaceView } from './faces/PlayerStrengthFaceView.ts';
import { PlayerStyleFaceView } from './faces/PlayerStyleFaceView.ts';
import { PlayerTraitsFaceView } from './faces/PlayerTraitsFaceView.ts';
import { getPlayerLayers, isTraitKey, type PlayerLayer } from './playerLayers.ts';
import { placeOnCard } from './playerLayouts.ts';
import { QVItemPlayerCanvasView } from './QVItemPlayerCanvasView.ts';
import { QVItemPlayerStateIndicatorView } from './QVItemPlayerStateIndicatorView.ts';
import { conceptRarity } from './substituteRarities.ts';
import './QVPlayerItemView.css';

/**
 * Without the main state, so the compiler demands a face class for each of the others.
 */
type SideState = Exclude<UIItemInfoState, typeof UIItemInfoState.MAIN>;

/** The faces beside the main one. A card makes one when it first turns to it: most cards never do. */
const faces: Readonly<Record<SideState, new () => PlayerFaceView>> = {
  [UIItemInfoState.BIO]: PlayerBioFaceView,
  [UIItemInfoState.STYLE]: PlayerStyleFaceView,
  [UIItemInfoState.STRENGTH]: PlayerStrengthFaceView,
  [UIItemInfoState.TRAITS]: PlayerTraitsFaceView,
  [UIItemInfoState.STATS]: PlayerStatsFaceView,
};

const BLACK: Color = { r: 0, g: 0, b: 0 };

/**
 * Only a moving cosmetic gets an animated slot, with its own rule for looping; a layer with no
 * cosmetic or a still one gets a plain slot.
 */
function createSlot({ place, cosmetic }: PlayerLayer): QVItemCanvasDTO {
  if (cosmetic === undefined || !QVAnimatedItemView.isMoving(cosmetic)) return new QVItemCanvasDTO(place);
  const slot = new QVItemAnimationCanvasDTO({ ...place, dynamic: true });
  slot.shouldLoop = QVAnimatedItemView.shouldEnableAnimationLooping(cosmetic);
  return slot;
}

/** What the cards of players share, whatever their size. */
export abstract class QVPlayerItemView extends QVAnimatedItemView {
  protected override _canvas!: QVItemPlayerCanvasView;
  protected __mainView!: HTMLElement;
  private _statusIndicator!: QVItemPlayerStateIndicatorView;
  private __rating!: HTMLElement;
  private __position!: HTMLElement;
  private __name!: HTMLElement;
  private chemistryPoints: KXView | undefined;
  /**
   * Set by renderItem for a valid item and cleared by resetRender. Without it, turning the card
   * makes no side face and a chemistry breakdown is ignored.
   */
  private player: PlayerOnCard | undefined;
  /**
   * The side face now in the DOM; undefined while the main face is shown.
   */
  private face: PlayerFaceView | undefined;
  private faceFacts: readonly string[] = [];
  /**
   * The text last passed to _sayMore, kept so that the same words aren't passed twice.
   */
  private saidOfFace: string | null = null;

  protected abstract get _size(): ItemViewSize;

  /**
   * The fields are assigned while the tree is built, so a subclass can use them as soon as
   * super._generate() returns.
   */
  protected override _generate(): HTMLElement {
    return el(
      'div',
      { className: `${this._size === ItemViewSize.LARGE ? 'large' : 'small'} player item` },
      (this._canvas = this._own(new QVItemPlayerCanvasView())),
      (this.__mainView = el(
        'div.qv-item-view--main',
        (this.__rating = el('div.rating')),
        (this.__position = el('div.position')),
      )),
      (this.__name = el('div.name', { lang: 'en' })),
      (this._statusIndicator = this._own(new QVItemPlayerStateIndicatorView())),
    );
  }

  override init(): void {
    super.init();
    this._canvas.init();
  }

  canRender(item: QVItemEntity): boolean {
    return item.isPlayer() && !item.isCustomBrick();
  }

  /**
   * Takes off what belongs to the previous item. Forgetting the last description matters too: the
   * next player may have the same one, and it must still be passed on.
   */
  resetRender(): void {
    this.clearRenderClasses();
    this._statusIndicator.reset();
    this.player = undefined;
    this.faceFacts = [];
    this.saidOfFace = null;
  }

  renderItem(item: QVItemEntity, ownRarity: QVItemRarityDTO, slot?: CardSlot): void {
    if (!item.isValid()) return;
    // Both are needed: a planned item is drawn as an ordinary one when the card is told not to
    // show concepts.
    const isConcept = item.concept && this.renderConcept;
    const rarity = isConcept ? conceptRarity : ownRarity;
    const isLarge = this._size === ItemViewSize.LARGE;
    const colors = isLarge ? rarity.getLargeColorMap(item.getTier()) : rarity.getSmallColorMap(item.getTier());
    // The squad position counts only if the player can play there. For a striker in a CF slot the
    // card shows CF when it is possible for him, otherwise his preferred position.
    const position = slot?.inPossiblePosition ? slot.generalPosition : (item.preferredPosition as PlayerPosition);
    const player = { item, position, isLarge, areAbsencesShown: this.renderRestrictions };
    this.player = player;
    this.applyColors(colors);
    // Size and colours go to the canvas before the layers are added, as the places and the drawing
    // depend on them.
    this._canvas.setSize(this._size);
    this._canvas.setColorMap(colors);
    this._canvas.renderConcept = isConcept;
    // A concept uses the local shell, while others get the shell of their rarity.
    if (isConcept) this.setLocalShell(item, this._size);
    else this.setShell(item, this._size, rarity.getGuid());
    this.addLayers(item, rarity, colors);
    this.renderTexts(player);
    this.renderRestriction(item);
    this.renderStatus(item, colors);
  }

  getAssetDimensions(type: ItemAssetType, dynamic = false, isLegend = false): QVItemCanvasDTO {
    // The place is spread last, so a dynamic value of its own would win over the argument.
    return new QVItemCanvasDTO({ dynamic, ...placeOnCard(type, this._size, isLegend) });
  }

  /**
   * Turns the card. The old side face is released first, even if the same state is asked for
   * again, so at most one exists. The description is then taken from the new face.
   */
  override setItemInfoState(state: UIItemInfoState): void {
    this.face?.dealloc();
    this.face = undefined;
    const isMain = state === UIItemInfoState.MAIN;
    DOMKit.toggleDisroroDezov(this.__mainView, isMain);
    this.__name.classList.toggle('main-view', isMain);
    this._statusIndicator.setDisplay(isMain); // the other faces have no room that they don't use
    if (!isMain && this.player) this.showFace(new faces[state](), this.player);
    if (this.player) {
      this.faceFacts = isMain ? this._describeMainFace(this.player.item) : describeFace(state, this.player);
      this.sayFace();
    }
    // A canvas that hasn't rendered yet isn't told of the state here.
    if (this._canvas.hasRendered) this._canvas.setState(state);
  }

  override renderChemistryBreakdown(chemistry: number, nation: number, league: number, club: number): void {
    if (!this.player) return;
    const breakdown: ChemistryBreakdown = { chemistry, nation, league, club };
    // A copy with the breakdown replaces the kept player, so a face made later has it as well; one
    // that is already open is rendered again at once.
    this.player = { ...this.player, chemistry: breakdown };
    this.face?.render(this.player);
  }

  /** Puts the dots for the player's chemistry on the card. */
  override renderChemistryPoints(view: KXView): void {
    // Only one view of dots stays on the card: the earlier one is taken out before the new one is
    // added.
    this.chemistryPoints?.removeFromSuperview();
    this.chemistryPoints = view;
    this.addSubview(view);
    this.layoutSubviews();
    // The label of the dots is part of the description, so it has to be put together again.
    this.sayFace();
  }

  /**
   * Side faces and dots aren't registered with _own here, so they are released by hand.
   */
  override dealloc(): void {
    this.face?.dealloc();
    this.chemistryPoints?.dealloc();
    super.dealloc();
  }

  /** Whether the card keeps its figures to itself, and shows the player's signature. */
  protected _hasHiddenStats(item: QVItemEntity): boolean {
    return item.hasHyperCosmetics() && item.getHiddenStatsSubtype() > 0;
  }

  /** What the main face shows beside the name, rating and position. */
  protected _describeMainFace(_item: QVItemEntity): readonly string[] {
    return [];
  }

  /**
   * Joins the facts of the face with the label of the dots, if it has one. Two facts and a label
   * make a list of three; no facts and no label give null, which takes an earlier description
   * away.
   */
  private sayFace(): void {
    const chemistry = this.chemistryPoints?.getRootElement().ariaLabel;
    const facts = chemistry ? [...this.faceFacts, chemistry] : this.faceFacts;
    const text = facts.length > 0 ? services.Localization.localizeList(facts) : null;
    if (text === this.saidOfFace) return;
    this.saidOfFace = text;
    this._sayMore(text);
  }

  private showFace(face: PlayerFaceView, player: PlayerOnCard): void {
    this.face = face;
    face.render(player);
    // Placed right after the main view, so the name and the status tag still follow it.
    this.__mainView.after(face.getRootElement());
  }

  /**
   * Without a colour map the light crest is assumed. The trait keys are picked from the same list
   * of layers, so the canvas draws signs only for layers that were put on this card.
   */
  private addLayers(item: QVItemEntity, rarity: QVItemRarityDTO, colors?: QVItemRarityColorMapDTO): void {
    const layers = getPlayerLayers(item, {
      rarity,
      size: this._size,
      isLight: colors?.useLightCrest ?? true,
      areSpritesEnabled: QVAnimatedItemView.areSpritesEnabled(),
      isSfxShown: this.renderSfx,
    });
    for (const layer of layers) this.addLayer(layer, item);
    this._canvas.traits = layers.map(({ key }) => key).filter(isTraitKey);
  }

  /**
   * A substitute goes through this same method when loadAsset calls back, so it gets its own slot
   * and may have a substitute in turn. The chain ends at a layer that has none.
   */
  private addLayer(layer: PlayerLayer, item: QVItemEntity): void {
    const { key, address, substitute } = layer;
    this._putLayer(key, createSlot(layer));
    this.loadAsset(address, key, item, substitute && (() => this.addLayer(substitute, item)));
  }

  private renderTexts({ item, position }: PlayerOnCard): void {
    this.__rating.textContent = String(item.rating);
    this.__position.textContent = QVLocalizationUtil.positionIdToName(position, services.Localization, item.gender);
    this.__name.textContent = item.getStaticData().name;
    this.__name.classList.toggle('hidden-stats-signature-font', this._hasHiddenStats(item));
  }

  private renderRestriction(item: QVItemEntity): void {
    // No mark for a concept, for an item in the ANY pile, or where restrictions are switched off.
    if (item.concept || !this.renderRestrictions || item.pile === ItemPile.ANY) return;
    // An injury goes before a suspension: a player with both gets only the injury mark.
    if (item.isInjured()) this.addRenderClass(QVItemView.CLASS.INJURED);
    else if (item.isSuspended()) this.addRenderClass(QVItemView.CLASS.SUSPENDED);
  }

  /**
   * The loan class is set apart from the tag, while the tag shows just the first case that fits. A
   * time limit comes before a match limit, and both before the evolution states, so a player on
   * loan during an evolution shows the loan.
   */
  private renderStatus(item: QVItemEntity, colors?: QVItemRarityColorMapDTO): void {
    const indicator = this._statusIndicator;
    if (item.isLimitedUse()) this.addRenderClass(QVItemView.CLASS.LOAN);
    if (item.isTimeLimited()) indicator.setClock(item.startTime, item.endTime);
    else if (item.isMatchLimited()) indicator.setLoan(item.loans);
    else if (item.isActiveInTimedEvolution()) indicator.setActiveInTimedEvo();
    else if (item.isActiveInAcademy()) indicator.setActiveInAcademy();
    else if (item.isAcademyGraduateWithStatUpgrade()) {
      indicator.setAcademyGraduate(colors?.background ?? BLACK, colors?.name ?? BLACK);
    }
  }
}
