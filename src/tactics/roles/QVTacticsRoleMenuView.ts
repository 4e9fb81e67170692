/*
 * Lays out a player's card, positions, role and variation, and passes taps on as events for
 * saving, choosing a role or choosing a variation. The controller pushes the data in through
 * setters; the view keeps no model, only the card on show. The role appears twice, beside the card
 * and in the cell below, and `setSelectedRole` keeps both alike.
 */
import { QVItemViewFactory } from '../../cards/QVItemViewFactory.ts';
import type { QVItemView } from '../../cards/QVItemView.ts';
import { isPhone } from '../../core/appMain.ts';
import { textEnum } from '../../core/base/enums.ts';
import { BLANK_STR } from '../../core/constants/appConstants.ts';
import type { GrammaticalGender } from '../../core/texts/grammar.ts';
import { AssetLocationUtils } from '../../items/AssetLocationUtils.ts';
import { UIThemeVariation, type PlayerPosition, type TacticPlayerVariation } from '../../items/enums/itemEnums.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import type { TacticPlayerRole } from '../../items/roles/TacticPlayerRole.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { KXImageView } from '../../ui/controls/images/KXImageView.ts';
import { QVWarningCardView } from '../../ui/controls/texts/QVWarningCardView.ts';
import { TacticsHeaderView } from '../TacticsHeaderView.ts';
import { QVPlayerRoleCellView } from './QVPlayerRoleCellView.ts';
import { QVPlayerVariationCellView } from './QVPlayerVariationCellView.ts';
import './QVTacticsRoleMenuView.css';

/** A player, what he or she is to do, and how. */
export class QVTacticsRoleMenuView extends KXTargetActionView {
  /**
   * These texts are also the keys under which the controller lists its handlers.
   */
  static readonly Event = textEnum({
    SAVE_TACTICS: 'QVTacticsRoleMenuView.SAVE_TACTICS',
    SELECT_ROLE: 'QVTacticsRoleMenuView.SELECT_ROLE',
    SELECT_VARIATION: 'QVTacticsRoleMenuView.SELECT_VARIATION',
  });

  private _header!: TacticsHeaderView;
  private _flag!: KXImageView;
  private _warningCard!: QVWarningCardView;
  private _roleCell!: QVPlayerRoleCellView;
  private _variationCell!: QVPlayerVariationCellView;
  private __card!: HTMLElement;
  private __positions!: HTMLElement;
  private __name!: HTMLElement;
  private __role!: HTMLElement;
  private __roleTitle!: HTMLElement;
  private __variationTitle!: HTMLElement;
  /**
   * Replaced whenever a player is set, so it is not handed to `_own`, and this class has to
   * deallocate it.
   */
  private card: QVItemView | undefined;

  /**
   * The assignments inside the tree keep the elements that the setters fill later.
   */
  protected override _generate(): HTMLElement {
    this._header = this._own(new TacticsHeaderView());
    this._flag = this._own(new KXImageView());
    this._flag.addClass('flag');
    this._warningCard = this._own(new QVWarningCardView());
    this._roleCell = this._own(new QVPlayerRoleCellView());
    this._variationCell = this._own(new QVPlayerVariationCellView());
    return el(
      'div.qv-tactics-role-menu-view.qv-content-container',
      el(
        'div.qv-content',
        this._header,
        el(
          'section.qv-tactics-role-menu-view--details',
          (this.__card = el('div')),
          el(
            'div.qv-tactics-role-menu-view--meta',
            (this.__positions = el('div.qv-tactics-role-menu-view--positions')),
            el('h3', (this.__name = el('span')), this._flag),
            (this.__role = el('div.qv-tactics-role-menu-view--role')),
          ),
          this._warningCard,
        ),
        (this.__roleTitle = el('h3')),
        el('div.k-rows', this._roleCell),
        (this.__variationTitle = el('h3')),
        el('div.k-rows', this._variationCell),
      ),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    const { SAVE_TACTICS, SELECT_ROLE, SELECT_VARIATION } = QVTacticsRoleMenuView.Event;
    this.__roleTitle.textContent = Localization.localize('tactics.label.primary_role');
    this.__variationTitle.textContent = Localization.localize('tactics.label.variation');
    this._header.init();
    // Only phones show this header with its save button. Elsewhere it is hidden, and no tap on it
    // can ask to save.
    this._header.setDisplay(isPhone());
    this._header.addTarget(this, () => this.tell(SAVE_TACTICS), EventType.TAP);
    // Stays hidden until `toggleOutOfPositionState` finds a reason to warn.
    this._warningCard.setDisplay(false);
    this._roleCell.init();
    this._roleCell.addTarget(this, () => this.tell(SELECT_ROLE), EventType.TAP);
    this._variationCell.init();
    this._variationCell.addTarget(this, () => this.tell(SELECT_VARIATION), EventType.TAP);
    // `tell` lets taps through only while interaction is on, so it is switched on once all targets
    // are in place.
    this.setInteractionState(true);
  }

  setTitle(text: string): void {
    this._header.setTitle(text);
  }

  setPlayerItem(item: QVItemEntity): void {
    // An empty slot has an invalid item: its name stays blank and its static data is not read.
    this.__name.textContent = item.isValid() ? item.getStaticData().fullName : '';
    // The controller calls this on every render, even for the same player. Without this line each
    // render would leave a card behind that nobody deallocates.
    this.card?.dealloc();
    this.card = QVItemViewFactory.createLargeItem(item);
    this.card.init();
    this.card.render(item);
    this.__card.append(this.card.getRootElement());
    // For an invalid item the flag is hidden and its source left as it was, since there is no
    // nation to look up.
    this._flag.setDisplay(item.isValid());
    if (item.isValid()) this._flag.src = AssetLocationUtils.getFlagImageUri(item.nationId, UIThemeVariation.DARK);
  }

  /**
   * Shows the positions in the order given, so the caller has to put the important one first. With
   * positions 14 and 10 and `isFirstCurrent` true, only 14 is marked as current; with false,
   * neither is. An empty list just clears the row.
   */
  setPlayerPositions(positions: readonly PlayerPosition[], gender: GrammaticalGender, isFirstCurrent: boolean): void {
    const labels = positions.map((position) =>
      el('span', QVLocalizationUtil.positionIdToName(position, services.Localization, gender)),
    );
    labels[0]?.classList.toggle('current-position', isFirstCurrent);
    this.__positions.replaceChildren(...labels);
  }

  renderEmptyPreferredPosition(): void {
    // Setting the text also removes the labels of a player shown before.
    this.__positions.textContent = BLANK_STR;
  }

  setSaveButtonInteractionState(on: boolean): void {
    this._header.setSaveButtonInteractionState(on);
  }

  setSelectedRole(role: TacticPlayerRole, item: QVItemEntity, position: PlayerPosition): void {
    // The same rule as in the cell's `showRole`, where 'plusplus' excludes 'plus'. The two have to
    // change together, or the same role would be marked differently in its two places.
    const hasPlusPlus = item.hasPlusPlusRolesForPositionRole(role, position);
    this.__role.textContent = QVLocalizationUtil.mapTacticRoleToLocString(role, item.gender);
    this.__role.classList.toggle('plusplus', hasPlusPlus);
    this.__role.classList.toggle('plus', !hasPlusPlus && item.hasPlusRolesForPositionRole(role, position));
    this._roleCell.showRole(role, item, position);
  }

  /** Where there is nothing to choose, the cell can't be tapped. */
  setSelectedVariation(
    variation: TacticPlayerVariation,
    role: TacticPlayerRole,
    gender: GrammaticalGender,
    isEnabled: boolean,
  ): void {
    this._variationCell.setVariationNameById(variation, gender);
    this._variationCell.setVariationDescriptionById(variation, role, gender);
    // Set anew on each call, because another role can offer more or fewer variations. Name and
    // description are shown either way.
    this._variationCell.setInteractionState(isEnabled);
  }

  toggleOutOfPositionState(on: boolean, gender: GrammaticalGender): void {
    // Both cells and the card follow one flag, so they can't disagree. The text is set even when
    // the card stays hidden, which keeps it right for the gender of the present player.
    this._roleCell.toggleOutOfPositionIcon(on);
    this._variationCell.toggleOutOfPositionIcon(on);
    this._warningCard.setWarningText(services.Localization.localize('tactics.warning.out_of_position', [], { gender }));
    this._warningCard.setDisplay(on);
  }

  override dealloc(): void {
    // A card exists only once a player has been set, hence the optional call.
    this.card?.dealloc();
    super.dealloc();
  }

  private tell(event: string): void {
    if (this.isInteractionEnabled()) this._triggerActions(event);
  }
}
