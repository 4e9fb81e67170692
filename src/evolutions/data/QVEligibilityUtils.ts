/*
 * Turns one requirement, given as attribute, scope and values, into a localized text. Attributes
 * about names, dates or yes and no have a function of their own in `lines`, which turns ids into
 * names and joins them into a choice. The rest are figures, whose text is found by a key made from
 * the attribute's name and completed by `describeFigure`. The names come from the repositories and
 * the localization service, so those must be filled before a text is built.
 */
import { AcademyEligibilityAttribute } from '../../backend/wire/evolutions.ts';
import { BLANK_STR, MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { localize } from '../../core/texts/localize.ts';
import { ItemIdMask, type PlayerPosition } from '../../items/enums/itemEnums.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import { describeFigure } from '../../items/requirementFigures.ts';
import { QVPlayerRoleVO } from '../../items/roles/QVPlayerRoleVO.ts';
import { repositories, services } from '../../registries.ts';

type Values = readonly number[];
type Name = (value: number) => string;
/**
 * Most attributes ignore the scope, because a list of names reads the same whatever it is.
 */
type Line = (scope: number, values: Values) => string;

const Attribute = AcademyEligibilityAttribute;
const UNTRADEABLE = 1;

/**
 * Joined as alternatives, such as "Spain or Brazil", in the order of the values.
 */
function joinNames(values: Values, name: Name): string {
  return services.Localization.localizeChoice(values.map(name));
}

/**
 * The mask reduces the id of a particular card to that of the player in the database, under which
 * the static data is kept. Without such data BLANK_STR takes the place of the name.
 */
const nameCard: Name = (id) => repositories.Item.getStaticDataByDefId(id & ItemIdMask.DATABASE)?.name ?? BLANK_STR;
const nameNation: Name = (id) => QVLocalizationUtil.nationIdToName(id, services.Localization);
const nameLeague: Name = (id) => QVLocalizationUtil.leagueIdToName(id, services.Localization);
const nameClub: Name = (id) => QVLocalizationUtil.teamIdToAbbr15(id, services.Localization);
const nameRarity: Name = (id) => localize(`item.raretype${id}`);
const nameGroup: Name = (id) => localize(`Player_Group_${id}`);
const namePosition: Name = (id) => QVLocalizationUtil.positionIdToName(id as PlayerPosition, services.Localization);
/**
 * Two steps: the id from the back end is first mapped to the role the items use, and that one has
 * the key of a text.
 */
const nameRole: Name = (id) => QVLocalizationUtil.mapTacticRoleToLocString(QVPlayerRoleVO.mapBrixRoleToPlayerRole(id));
const nameTrait: Name = (id) => localize(`extendedPlayerInfo.signatureAbility.name.${id}`);
/**
 * The values count seconds, whereas Date takes milliseconds: 946684800 becomes the start of 2000
 * in UTC. Depending on the time zone the date written may be the day before.
 */
const writeDate: Name = (seconds) => services.Localization.localizeDate(new Date(seconds * MS_PER_SECOND));

/** Clubs that count as another one of them go without saying. */
function dropLinkedClubs(ids: Values): Values {
  // With 90 linked to 9, the ids 90 and 9 leave just 9, since naming it covers both. 90 alone
  // stays, because the club it counts as isn't in the list.
  return ids.filter((id) => {
    const club = repositories.TeamConfig.getLinkedTeam(id);
    return club === id || !ids.includes(club);
  });
}

/**
 * Looked up before the figures, so an entry here takes precedence over a text made from the
 * attribute's name.
 */
const lines: Readonly<Partial<Record<number, Line>>> = {
  // The one text that differs by scope. The dates fill its placeholders one by one instead of
  // being joined.
  [Attribute.BIRTHDATE]: (scope, values) =>
    localize(`academy.requirements.player.birthdate.scope${scope}`, values.map(writeDate)),
  [Attribute.DEFINITION_ID]: (_, ids) => localize('academy.requirements.player.defId', [joinNames(ids, nameCard)]),
  [Attribute.DEFINITION_ID_NEGATED]: (_, ids) =>
    localize('academy.requirements.player.not.defId', [joinNames(ids, nameCard)]),
  [Attribute.NATION]: (_, ids) => localize('academy.requirements.nation', [joinNames(ids, nameNation)]),
  [Attribute.LEAGUE]: (_, ids) => localize('academy.requirements.league', [joinNames(ids, nameLeague)]),
  [Attribute.CLUB]: (_, ids) => localize('academy.requirements.club', [joinNames(dropLinkedClubs(ids), nameClub)]),
  [Attribute.RARITY]: (_, ids) => localize('academy.requirements.rarity', [joinNames(ids, nameRarity)]),
  [Attribute.RARITY_NEGATED]: (_, ids) => localize('academy.requirements.rarity.not', [joinNames(ids, nameRarity)]),
  [Attribute.RARITY_GROUP]: (_, ids) => localize('academy.requirements.rarity-group', [joinNames(ids, nameGroup)]),
  [Attribute.RARITY_GROUP_NEGATED]: (_, ids) =>
    localize('academy.requirements.rarity-group.not', [joinNames(ids, nameGroup)]),
  [Attribute.POSITION]: (_, ids) => localize('academy.requirements.position', [joinNames(ids, namePosition)]),
  [Attribute.POSITION_NEGATED]: (_, ids) =>
    localize('academy.requirements.position.not', [joinNames(ids, namePosition)]),
  // Looks at the first value alone. Whatever isn't 1, even a missing value, reads as tradable.
  [Attribute.UNTRADEABLE]: (_, [wanted]) =>
    localize(wanted === UNTRADEABLE ? 'academy.requirements.untradable' : 'academy.requirements.tradable'),
  [Attribute.BASE_TRAIT_PRESENT]: (_, ids) =>
    localize('academy.requirements.player.base-traits-exists', [joinNames(ids, nameTrait)]),
  [Attribute.ICON_TRAIT_PRESENT]: (_, ids) =>
    localize('academy.requirements.player.icon-traits-exists', [joinNames(ids, nameTrait)]),
  [Attribute.PLAYER_ROLE_PLUS_PRESENT]: (_, ids) =>
    localize('academy.requirements.role-plus', [joinNames(ids, nameRole)]),
  [Attribute.PLAYER_ROLE_PLUSPLUS_PRESENT]: (_, ids) =>
    localize('academy.requirements.role-plus-plus', [joinNames(ids, nameRole)]),
};

/** What figures are called in the keys of their texts, where that is not the attribute's own name. */
const figureNames: Readonly<Partial<Record<number, string>>> = {
  [Attribute.GK_DIVING]: 'diving',
  [Attribute.GK_HANDLING]: 'handling',
  [Attribute.GK_KICKING]: 'kicking',
  [Attribute.GK_REFLEXES]: 'reflexes',
  [Attribute.GK_POSITIONING]: 'positioning',
  [Attribute.GK_POSITIONING_SUB]: 'positioning',
  [Attribute.POSSIBLE_POSITIONS_COUNT]: 'alt_positions_count',
  [Attribute.BASE_TRAITS_COUNT]: 'base-traits-count',
  [Attribute.ICON_TRAITS_COUNT]: 'icon-traits-count',
  [Attribute.TOTAL_TRAITS_COUNT]: 'total-traits-count',
  [Attribute.PLAYER_ROLE_PLUS_COUNT]: 'role-plus-count',
  [Attribute.PLAYER_ROLE_PLUSPLUS_COUNT]: 'role-plus-plus-count',
  [Attribute.PLAYER_ROLE_PLUS_OR_PLUSPLUS_TOTAL_COUNT]: 'role-plus-2plus-total-count',
};

/**
 * These have names in the enum too, so without this list a key would be made for them.
 */
const withoutText: readonly number[] = [Attribute.NONE, Attribute.ATTACK_WORK_RATE, Attribute.DEFENSIVE_WORK_RATE];

/** The texts that tell which players an evolution or a challenge takes. */
export class QVEligibilityUtils {
  /** Empty for an attribute without a text. */
  static buildEligibilityRequirementString(attribute: number, scope: number, values: Values): string {
    const line = lines[attribute];
    if (line) return line(scope, values);
    // The enum gives the name for a number, and OVR thus leads to the key `requirements.ovr`. A
    // number the enum doesn't know has no name and ends as an empty text instead of a broken key.
    const name = figureNames[attribute] ?? Attribute[attribute]?.toLowerCase();
    if (!name || withoutText.includes(attribute)) return '';
    return describeFigure(localize(`requirements.${name}`), scope, values);
  }
}
