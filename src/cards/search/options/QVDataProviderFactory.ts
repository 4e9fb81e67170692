/*
 * Turns fixed tables of options into dropdown entries; the lists that depend on reference data
 * come from the base class. Most methods pass a table to `createList`, which looks up the label of
 * each row. Kinds of items go through `createItemSubTypeEntry` instead, which finds category and
 * label by the subtype. Methods with a flag append one option to a fixed list or leave it out. The
 * leaderboard filter stands apart, as its entries carry text keys instead of texts.
 */
import { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import { findCategoryOfSubType } from '../../../items/search/searchCategories.ts';
import { QVDataProviderEntryDTO } from '../../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import * as fixed from './fixedOptions.ts';
import { QVLeaderboardOptionDTO } from './QVLeaderboardOptionDTO.ts';
import { ReferenceOptions } from './ReferenceOptions.ts';

/** Makes the lists of options for dropdowns and filters, anew at each call and in the current language. */
export class QVDataProviderFactory extends ReferenceOptions {
  /** Among all cards of the game, or in what the user has. */
  getSearchPileDP(withStorage: boolean): QVDataProviderEntryDTO[] {
    // Spreading makes a new array, so the shared table stays as it is; the storage pile goes last.
    return this.createList(withStorage ? [...fixed.piles, fixed.storagePile] : fixed.piles);
  }

  /**
   * The same rule for the storage pile as in `getSearchPileDP`, but starting from another table.
   */
  getSearchPileDPWithAny(withStorage: boolean): QVDataProviderEntryDTO[] {
    return this.createList(withStorage ? [...fixed.pilesWithAny, fixed.storagePile] : fixed.pilesWithAny);
  }

  getItemLevelDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.levels);
  }

  getRareItemLevelDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.rareLevels);
  }

  getPlayerEvolutionStatusDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.evolutionStatuses);
  }

  getStaffTypeDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.staffTypes);
  }

  getConsumableTypeDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.consumableTypes);
  }

  getIconTraitDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.iconTraits);
  }

  getSortTypeDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.sortOrders);
  }

  getStaffSortTypeDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.staffSortOrders);
  }

  /** A kind of club item or cosmetic. One that can't be searched for has no text. */
  createItemSubTypeEntry(subtype: ItemSubType): QVDataProviderEntryDTO {
    // Undefined for a subtype without a label. The entry is made all the same, so a caller who
    // wants only searchable kinds has to choose the subtypes beforehand.
    const labelKey = fixed.subTypeLabels.get(subtype);
    const label = labelKey ? this.locDelegate.localize(labelKey) : '';
    // The subtype itself is the id and its category the value, so several entries of one list can
    // share a value.
    return new QVDataProviderEntryDTO(subtype, findCategoryOfSubType(subtype), label);
  }

  getDynamicSubTypesDP(subtypes: readonly ItemSubType[]): QVDataProviderEntryDTO[] {
    // One entry for each subtype in the order given; nothing is sorted, dropped or merged, and an
    // empty array gives an empty list.
    return subtypes.map((subtype) => this.createItemSubTypeEntry(subtype));
  }

  getClubVanityTypesDP(): QVDataProviderEntryDTO[] {
    return this.getDynamicSubTypesDP(fixed.clubSubTypes);
  }

  getStadiumVanityTypesDP(): QVDataProviderEntryDTO[] {
    return this.getDynamicSubTypesDP(fixed.stadiumSubTypes);
  }

  getCosmeticsVanityTypesDP(): QVDataProviderEntryDTO[] {
    return this.getDynamicSubTypesDP(fixed.cosmeticsSubTypes);
  }

  getPitchVanityTypesDP(withoutMowPattern: boolean): QVDataProviderEntryDTO[] {
    // The flag says what to leave out: true gives the six fixed kinds, false adds the mow pattern
    // as a seventh at the end.
    const mowPattern = withoutMowPattern ? [] : [ItemSubType.VANITY_STADIUM_BASE_PITCH_MOW_PATTERN];
    return this.getDynamicSubTypesDP([...fixed.pitchSubTypes, ...mowPattern]);
  }

  getTrophiesVanityTypesDP(): QVDataProviderEntryDTO[] {
    // A list with a single option, in the same form as the others so that callers can treat it
    // alike.
    return this.getDynamicSubTypesDP([ItemSubType.VANITY_STADIUM_BASE_PITCH_PROP]);
  }

  getStandsVanityTypesDP(withoutMovingTifo: boolean): QVDataProviderEntryDTO[] {
    // Works like the mow pattern above: false puts the moving tifo last, after the five fixed
    // kinds.
    const movingTifo = withoutMovingTifo ? [] : [ItemSubType.VANITY_TIFO_MOVING];
    return this.getDynamicSubTypesDP([...fixed.standsSubTypes, ...movingTifo]);
  }

  getVanityCategoryDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.vanityGroups);
  }

  getVanityAuthenticityDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.authenticities);
  }

  getVanityColorDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.colors);
  }

  getTacticBuildUpStyleDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.buildUpStyles);
  }

  getTacticDefensiveStyleDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.defensiveStyles);
  }

  getAcademyGroupSortDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.evolutionSortOrders);
  }

  getMeasurementSystemDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.measurementSystems);
  }

  getCommonSortDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.objectiveSortOrders);
  }

  getObjectiveGroupSortDP(): QVDataProviderEntryDTO[] {
    // Shares its rows with `getCommonSortDP`, as does `getZDCSortDP`; a change there reaches both,
    // while an override here would affect this list alone.
    return this.getCommonSortDP();
  }

  getZDCSortDP(): QVDataProviderEntryDTO[] {
    return this.getCommonSortDP();
  }

  getObjectiveGroupFilterDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.objectiveFilters);
  }

  getOneClickZDCTradeStatusDP(): QVDataProviderEntryDTO[] {
    return this.createList(fixed.tradeStatuses);
  }

  /** Leaderboards look the texts of their options up themselves. */
  getLeaderboardPlatformFilterDP(): QVLeaderboardOptionDTO[] {
    // `display` holds the key and not the text. Localizing it here would make the leaderboard look
    // up a text that is already translated.
    return [
      new QVLeaderboardOptionDTO({ id: 'local', display: 'leaderboard.filters.local' }),
      new QVLeaderboardOptionDTO({ id: 'global', display: 'leaderboard.filters.global' }),
    ];
  }

  /**
   * The common way from a table to entries, keeping the order of the rows. The rows are only read,
   * so one table can serve many calls.
   */
  private createList(rows: readonly fixed.OptionRow[]): QVDataProviderEntryDTO[] {
    // Rows are taken apart by position: id, value, label key. Id and value pass through unchanged;
    // only the key is replaced by its text, which is why a change of language shows at the next
    // call but not in lists already handed out.
    return rows.map(
      ([id, value, labelKey]) => new QVDataProviderEntryDTO(id, value, this.locDelegate.localize(labelKey)),
    );
  }
}
