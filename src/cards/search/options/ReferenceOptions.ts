/*
 * Builds the lists that dropdowns show for clubs, leagues, nations, positions, chemistry styles,
 * rarities, formations and dates. The list methods take records from the repositories, filter and
 * order them where needed, and turn them into entries of an id, a value and a localized label.
 * Ordering by name goes through one comparator that depends on the user's language, and small
 * private helpers make the entries and the leading "any". No list is kept: each call builds it
 * anew, with the texts that the localization service gives at that moment.
 */
import { SearchLevel } from '../../../backend/wire/search.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import {
  BLANK_STR,
  MONTH_NAMES,
  REWARDS_LEAGUE_ID,
  SEARCHABLE_POSITIONS,
  TOP_NINE_NATIONS,
  ZONE_ATTACKER_VALUE,
  ZONE_DEFENDER_VALUE,
  ZONE_MIDFIELDER_VALUE,
  ZONE_NO_GK_VALUE,
} from '../../../core/constants/appConstants.ts';
import type { KXLocalizationService } from '../../../core/texts/KXLocalizationService.ts';
import { ItemRarity, PlayerPosition, type ItemType } from '../../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../../items/enums/ItemSubType.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import type { QVItemRarityDTO } from '../../../items/reference/QVItemRarityDTO.ts';
import type { QVLeagueDTO } from '../../../items/reference/QVLeagueDTO.ts';
import type { QVTeamConfigRepository } from '../../../items/reference/QVTeamConfigRepository.ts';
import type { QVSquadRepository } from '../../../items/squads/QVSquadRepository.ts';
import { repositories } from '../../../registries.ts';
import { QVDataProviderEntryDTO } from '../../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';

interface Named {
  readonly name: string;
  /**
   * Compared instead of `name` when the language uses the Latin alphabet.
   */
  readonly sortName: string;
}

/** The items whose rarities are asked for. */
interface RarityQuery {
  /**
   * A rarity fits when it shares an entry with this list or with the subtypes; if both are empty,
   * nothing fits.
   */
  readonly itemTypes: readonly ItemType[];
  readonly itemSubTypes: readonly number[];
  /**
   * SPECIAL keeps only ids above LOCK, ANY asks nothing about levels, and the other qualities need
   * a rarity that has `levels`.
   */
  readonly quality: SearchLevel;
  readonly tradableOnly: boolean;
}

/**
 * Marks an open choice. It has to stay negative, because getTeamDP takes a negative league id to
 * mean all clubs.
 */
const ANY_ID = -1;

/**
 * The index here is the place in the dropdown. A text that doesn't match the league's abbreviation
 * exactly leaves that league among those ordered by name.
 */
const topLeagues: readonly string[] = [
  'ENG 1',
  'ENG 2',
  'ENG 3',
  'ENG 4',
  'FRA 1',
  'FRA 2',
  'ITA 1',
  'ITA 2',
  'GER 1',
  'GER 2',
  'GER 3',
  'ESP 1',
  'ESP 2',
];
const lastLeagues: readonly string[] = ['AUT 1', 'CZE 1'];

/** Leagues with the same place stand by name. */
function getPlace({ abbreviation }: QVLeagueDTO): number {
  if (topLeagues.includes(abbreviation)) return topLeagues.indexOf(abbreviation);
  // A league in neither list gets -1 from indexOf, so 13 + 1 - 1 = 13, right behind the last top
  // league at 12. AUT 1 gets 14 and CZE 1 gets 15, which puts them at the end.
  return topLeagues.length + 1 + lastLeagues.indexOf(abbreviation);
}

const firstStyle = ItemSubType.TRAINING_PLAYERSTYLE_GENERAL_1;
const firstGoalkeeperStyle = ItemSubType.TRAINING_PLAYERSTYLE_GOALKEEPER_1;
const lastStyle = ItemSubType.TRAINING_PLAYERSTYLE_GOALKEEPER_5;
/**
 * Takes each number from the first style to the last, both included. This holds only while the
 * enum keeps the styles in one unbroken run with the goalkeepers' at its end.
 */
const styles = Array.from({ length: lastStyle - firstStyle + 1 }, (_, index) => firstStyle + index);

function isAskedFor(rarity: QVItemRarityDTO, query: RarityQuery): boolean {
  const { id, itemTypes, itemSubTypes, levels, searchable, tradeable } = rarity;
  const { quality, tradableOnly } = query;
  // LOCK and DEFAULT are left out even when the data marks them as searchable.
  if (!searchable || id === ItemRarity.LOCK || id === ItemRarity.DEFAULT || (tradableOnly && !tradeable)) return false;
  if (quality === SearchLevel.SPECIAL && id <= ItemRarity.LOCK) return false;
  if (quality !== SearchLevel.SPECIAL && quality !== SearchLevel.ANY && !levels) return false;
  return (
    itemTypes.some((type) => query.itemTypes.includes(type)) ||
    itemSubTypes.some((subtype) => query.itemSubTypes.includes(subtype))
  );
}

/** The options that come from the reference data. A list that can be left open begins with "any". */
export abstract class ReferenceOptions extends KXObject {
  constructor(
    protected readonly locDelegate: KXLocalizationService,
    private readonly squadRepo: QVSquadRepository,
    private readonly teamConfigRepo: QVTeamConfigRepository,
  ) {
    super();
  }

  /** The clubs of a league; without one, or with a negative number, all clubs. */
  getTeamDP(leagueId = ANY_ID): QVDataProviderEntryDTO[] {
    // Only a negative id opens the filter; 0 is compared like the id of a league.
    const teams = this.teamConfigRepo.getTeams().filter(({ league }) => leagueId < 0 || league === leagueId);
    return [this.createAny(), ...teams.sort(this.getNameOrder()).map(({ id, name }) => this.createEntry(id, name))];
  }

  /**
   * The clubs keep the order of the repository; they aren't sorted by name as in getTeamDP.
   */
  getCustomTeamDP(withAny: boolean): QVDataProviderEntryDTO[] {
    const teams = this.teamConfigRepo.getCustomTeams().map(({ id, name }) => this.createEntry(id, name));
    return withAny ? [this.createAny(), ...teams] : teams;
  }

  getLeagueDP(withoutRewardsLeague: boolean): QVDataProviderEntryDTO[] {
    // Fetched once for the whole sort, since for some languages making the comparator means
    // building a collator.
    const compareNames = this.getNameOrder();
    const leagues = this.teamConfigRepo
      .getLeagues()
      .filter(({ id }) => !withoutRewardsLeague || id !== REWARDS_LEAGUE_ID)
      .sort((a, b) => getPlace(a) - getPlace(b) || compareNames(a, b));
    return [
      this.createAny(),
      ...leagues.map(({ id, name, abbreviation }) => this.createEntry(id, `${name} (${abbreviation})`)),
    ];
  }

  /** The nine that are searched for most stand first, and once more at their places. */
  getNationDP(): QVDataProviderEntryDTO[] {
    // Because the top nine come twice, an id is not unique in the finished list.
    const nations = this.teamConfigRepo.getNations().sort(this.getNameOrder());
    return [
      this.createAny(),
      ...TOP_NINE_NATIONS.map((id) => this.createEntry(id, QVLocalizationUtil.nationIdToName(id, this.locDelegate))),
      ...nations.map(({ id, name }) => this.createEntry(id, name)),
    ];
  }

  /** The lines of a team, then its positions. */
  getPlayerPositionDP(withoutGoalkeeper: boolean): QVDataProviderEntryDTO[] {
    // One label serves both forms of the open choice: with goalkeepers its id is -1 and its value
    // 'any', without them both are ZONE_NO_GK_VALUE.
    const any = this.locDelegate.localize('roles.defaultRole');
    const zones = [ZONE_DEFENDER_VALUE, ZONE_MIDFIELDER_VALUE, ZONE_ATTACKER_VALUE];
    const positions = SEARCHABLE_POSITIONS.filter((id) => !withoutGoalkeeper || id !== PlayerPosition.GK);
    return [
      withoutGoalkeeper
        ? new QVDataProviderEntryDTO(ZONE_NO_GK_VALUE, ZONE_NO_GK_VALUE, any)
        : new QVDataProviderEntryDTO(ANY_ID, 'any', any),
      ...zones.map(
        (zone) => new QVDataProviderEntryDTO(zone, zone, this.locDelegate.localize(`search.positions.zone${zone}`)),
      ),
      ...positions.map((id) => this.createPosition(id)),
    ];
  }

  /** Those for goalkeepers, those for all others or, when nobody is named, all chemistry styles. */
  getRoroDezovDP(forGoalkeeper?: boolean): QVDataProviderEntryDTO[] {
    const wanted = styles.filter((style) => {
      const isForGoalkeeper = style >= firstGoalkeeperStyle;
      // When `forGoalkeeper` is undefined, the flag is compared with itself and each style passes.
      return isForGoalkeeper === (forGoalkeeper ?? isForGoalkeeper);
    });
    return [
      this.createAny(),
      ...wanted.map((style) => this.createEntry(style, QVLocalizationUtil.roroDezovIdToName(style, this.locDelegate))),
    ];
  }

  /** The two plain rarities stand before the special ones. */
  getItemRarityDP(query: RarityQuery): QVDataProviderEntryDTO[] {
    // Hides the function of the same name that places leagues. Ids below LOCK give 0 and the rest
    // 1, so the subtraction in the sort puts the lower ids first.
    const getPlace = ({ id }: QVDataProviderEntryDTO) => Number(Number(id) >= ItemRarity.LOCK);
    const rarities = repositories.Rarity.filter((rarity) => isAskedFor(rarity, query)).map(
      ({ id }) => new QVDataProviderEntryDTO(id, id, this.locDelegate.localize(`item.raretype${id}`)),
    );
    rarities.sort((a, b) => getPlace(a) - getPlace(b) || a.label.localeCompare(b.label));
    return [new QVDataProviderEntryDTO(ANY_ID, ANY_ID, this.locDelegate.localize('roles.defaultRole')), ...rarities];
  }

  getFormationDP(): QVDataProviderEntryDTO[] {
    return this.squadRepo
      .getFormations()
      .map(({ id, name, displayName }) => new QVDataProviderEntryDTO(id, name, displayName));
  }

  /** The ends of the last seven days, today first. */
  getUndoDiscardDateFilterDP(): QVDataProviderEntryDTO[] {
    return Array.from({ length: 7 }, (_, daysAgo) => {
      // Each entry needs a date of its own, as the setters below change it in place.
      const date = new Date();
      // A day below 1 rolls back into the month before: on 3 March, six days ago is day -3, which
      // is 25 February in a year without a leap day. The month must therefore be read after this
      // step.
      date.setDate(date.getDate() - daysAgo);
      date.setHours(23, 59, 59);
      const month = this.locDelegate.localize(MONTH_NAMES[date.getMonth()] ?? '');
      const label = this.locDelegate.localize('undoDiscard.option.date', [month, date.getDate()]);
      return new QVDataProviderEntryDTO(daysAgo, date.getTime(), label);
    });
  }

  /** The order of names in the user's language. */
  sortByName(a: Named, b: Named): number {
    return this.getNameOrder()(a, b);
  }

  private getNameOrder(): (a: Named, b: Named) => number {
    const { locale } = this.locDelegate;
    if (locale.usesLatinAlphabet()) {
      // Gives 1, -1 or 0 by plain comparison of character codes, so upper and lower case and
      // accents count unless `sortName` has evened them out.
      return (a, b) => Number(a.sortName > b.sortName) - Number(a.sortName < b.sortName);
    }
    // With 'accent', letters that differ only in case are equal, while accented letters stay
    // different.
    const collator = new Intl.Collator(locale.toBCPString(), { sensitivity: 'accent' });
    return (a, b) => collator.compare(a.name, b.name);
  }

  private createAny(): QVDataProviderEntryDTO {
    return this.createEntry(ANY_ID, this.locDelegate.localize('roles.defaultRole'));
  }

  /**
   * The value is the id as text, so "any" carries '-1' here, whereas getItemRarityDP uses the
   * number itself.
   */
  private createEntry(id: number, label: string): QVDataProviderEntryDTO {
    return new QVDataProviderEntryDTO(id, String(id), label);
  }

  private createPosition(positionId: number): QVDataProviderEntryDTO {
    // A position that the repository doesn't know still yields an entry, with the id -1 and the
    // text key that ends in `position-1`.
    const { id, typeId, typeName } = this.squadRepo.getPosition(positionId) ?? {
      id: ANY_ID,
      typeId: ANY_ID,
      typeName: BLANK_STR,
    };
    const label = this.locDelegate.localize(`extendedPlayerInfo.positions.position${typeId}`);
    return new QVDataProviderEntryDTO(id, typeName, label);
  }
}
