/*
 * Turns one eligibility requirement into the two texts of a row. A switch on the attribute picks a
 * fixed label and a way to name the targets: as cards, clubs, positions and the like, joined into
 * one choice, or as figures compared by scope. Attributes without a case of their own pass through
 * isFigure, which sends plain figures to toFigureRow and gives the rest an empty left text. Only
 * the figure and count rows read the scope; the rows of names leave it out.
 */
import { RushEligibilityAttribute as Attribute } from '../../../../backend/wire/modes.ts';
import { BLANK_STR } from '../../../../core/constants/appConstants.ts';
import { localize } from '../../../../core/texts/localize.ts';
import { ItemIdMask, type PlayerPosition } from '../../../../items/enums/itemEnums.ts';
import { QVLocalizationUtil } from '../../../../items/QVLocalizationUtil.ts';
import { describeFigure, describeTarget } from '../../../../items/requirementFigures.ts';
import { QVPlayerRoleVO } from '../../../../items/roles/QVPlayerRoleVO.ts';
import { repositories, services } from '../../../../registries.ts';
import type { QVRushEligibilityVO } from '../../social/QVRushEligibilityVO.ts';

/** What a row says of a requirement. Without a left text there is no row. */
export interface RequirementTexts {
  readonly leftLabel: string;
  readonly rightLabel: string;
}

type Requirement = Pick<QVRushEligibilityVO, 'attribute' | 'scope' | 'targets'>;
type Name = (target: number) => string;

const UNTRADEABLE = 1;
const ON_LOAN = 0;
/**
 * A scope for describeTarget; with the target 0 it says that none are allowed.
 */
const AT_MOST = 1;

/**
 * Names keep the order of the targets, and the language decides how the choice is joined, such as
 * 'a or b' for two.
 */
function joinNames(targets: readonly number[], name: Name): string {
  return services.Localization.localizeChoice(targets.map(name));
}

/**
 * The mask leaves the part of the id under which the card's static data is found. A card without
 * data or with an empty name shows the blank text, so the row still appears.
 */
const nameCard: Name = (id) => repositories.Item.getStaticDataByDefId(id & ItemIdMask.DATABASE)?.name || BLANK_STR;
const nameRarity: Name = (id) => localize(`item.raretype${id}`);
const nameGroup: Name = (id) => localize(`Player_Group_${id}`);
const nameTrait: Name = (id) => localize(`extendedPlayerInfo.signatureAbility.name.${id}`);
/**
 * The wire has its own numbers for roles, so the id is mapped before it becomes part of a key.
 */
const nameRole: Name = (id) => localize(`tactics.roles.role${QVPlayerRoleVO.mapBrixRoleToPlayerRole(id)}`);
const namePosition: Name = (id) => QVLocalizationUtil.positionIdToName(id as PlayerPosition, services.Localization);

/** Clubs that count as another one of them go without saying. */
function dropLinkedClubs(ids: readonly number[]): readonly number[] {
  // A club is dropped when the one it is linked to is in the list as well. If 2 is linked to 1,
  // the list 1, 2 becomes 1, while 2 alone stays 2, so a list that names a club never loses its
  // last name this way.
  return ids.filter((id) => {
    const club = repositories.TeamConfig.getLinkedTeam(id);
    return club === id || !ids.includes(club);
  });
}

/** Where the keys differ from the attributes' own names. */
const figureKeys: Readonly<Partial<Record<Attribute, string>>> = {
  [Attribute.POSSIBLE_POSITIONS_COUNT]: 'alt_positions_count',
  [Attribute.BASE_TRAITS_COUNT]: 'base-traits-count',
  [Attribute.ICON_TRAITS_COUNT]: 'icon-traits-count',
  [Attribute.TOTAL_TRAITS_COUNT]: 'total-traits-count',
};

/** The figures on and behind the card have one form. */
function toFigureRow({ attribute, scope, targets }: Requirement): RequirementTexts {
  // Targets of this attribute start at zero while users count from one: target 3 is shown as 4.
  const isCountedFromZero = attribute === Attribute.SKILL_MOVES;
  // The enum's reverse lookup gives the name, so SKILL_MOVES becomes 'skill_moves'. It needs a
  // number that the enum knows, as toLowerCase would throw on undefined; hence the call of
  // isFigure beforehand.
  const key = figureKeys[attribute as Attribute] ?? Attribute[attribute]!.toLowerCase();
  return {
    leftLabel: localize(`requirements.${key}`),
    rightLabel: describeTarget(scope, isCountedFromZero ? targets.map((target) => target + 1) : targets),
  };
}

/**
 * Both tests are ranges over the enum's numbers, ends included. A new member with a number inside
 * one of them is treated as a figure at once and then needs a text under its key.
 */
function isFigure(attribute: number): boolean {
  const isRated = attribute >= Attribute.OVR && attribute <= Attribute.SKILL_MOVES;
  return isRated || (attribute >= Attribute.POSSIBLE_POSITIONS_COUNT && attribute <= Attribute.TOTAL_TRAITS_COUNT);
}

/** An attribute that the app doesn't know has no texts, like those that say nothing to the user. */
export function buildRequirementTexts(requirement: Requirement): RequirementTexts {
  const { attribute, scope, targets } = requirement;
  // With the right text left out the row consists of its left text alone.
  const texts = (leftLabel: string, rightLabel = ''): RequirementTexts => ({ leftLabel, rightLabel });
  const { Localization } = services;
  switch (attribute) {
    case Attribute.DEFINITION_ID:
      return texts(localize('social.requirements.player.defId'), joinNames(targets, nameCard));
    case Attribute.DEFINITION_ID_NEGATED:
      return texts(localize('social.requirements.player.not.defId'), joinNames(targets, nameCard));
    case Attribute.NATION:
      return texts(
        localize('social.requirements.player.nation.label'),
        joinNames(targets, (id) => QVLocalizationUtil.nationIdToName(id, Localization)),
      );
    case Attribute.LEAGUE:
      return texts(
        localize('social.requirements.player.league.label'),
        joinNames(targets, (id) => QVLocalizationUtil.leagueIdToName(id, Localization)),
      );
    case Attribute.CLUB:
      // Linked clubs are removed before the naming, as the ids are needed to tell which belong
      // together.
      return texts(
        localize('social.requirements.player.club.label'),
        joinNames(dropLinkedClubs(targets), (id) => QVLocalizationUtil.teamIdToAbbr15(id, Localization)),
      );
    case Attribute.RARITY:
      return texts(localize('social.requirements.rarity'), joinNames(targets, nameRarity));
    case Attribute.RARITY_NEGATED:
      return texts(localize('social.requirements.rarity.not'), joinNames(targets, nameRarity));
    case Attribute.POSITION:
      return texts(localize('social.requirements.position'), joinNames(targets, namePosition));
    case Attribute.POSITION_NEGATED:
      return texts(localize('social.requirements.position.not'), joinNames(targets, namePosition));
    case Attribute.TRADEABLE_STATE:
      // The first target decides: 1 reads as untradeable, and another value or an empty list as
      // tradeable.
      return texts(
        localize('social.requirements.itemStatus'),
        localize(targets[0] === UNTRADEABLE ? 'social.requirements.untradable' : 'social.requirements.tradable'),
      );
    case Attribute.BASE_TRAIT_PRESENT:
      return texts(localize('social.requirements.player.base-traits-exists'), joinNames(targets, nameTrait));
    case Attribute.ICON_TRAIT_PRESENT:
      return texts(localize('social.requirements.player.icon-traits-exists'), joinNames(targets, nameTrait));
    case Attribute.RARITY_GROUP:
      // The group names are an argument of the left text, so the translation can place them within
      // the sentence; the right side stays empty.
      return texts(localize('social.requirements.rarity-group', [joinNames(targets, nameGroup)]));
    case Attribute.RARITY_GROUP_NEGATED:
      return texts(localize('social.requirements.rarity-group.not', [joinNames(targets, nameGroup)]));
    case Attribute.PLAYER_ROLE_PLUS_PRESENT:
      // The role names are the label themselves, each with its own plus sign, so two roles read
      // like 'A+ or B+'.
      return texts(joinNames(targets, (id) => `${nameRole(id)}+`));
    case Attribute.PLAYER_ROLE_PLUSPLUS_PRESENT:
      return texts(joinNames(targets, (id) => `${nameRole(id)}++`));
    case Attribute.PLAYER_ROLE_PLUS_COUNT:
      // describeFigure puts the label, the scope and the figure into one text, unlike toFigureRow,
      // which spreads them over both sides.
      return texts(describeFigure(localize('requirements.role-plus-count'), scope, targets));
    case Attribute.PLAYER_ROLE_PLUSPLUS_COUNT:
      return texts(describeFigure(localize('requirements.role-plus-plus-count'), scope, targets));
    case Attribute.PLAYER_ROLE_PLUS_OR_PLUSPLUS_TOTAL_COUNT:
      return texts(describeFigure(localize('requirements.role-plus-2plus-total-count'), scope, targets));
    case Attribute.LOAN_TYPE:
      // Target 0 is worded as a limit of zero loan players. Other values yield an empty left text,
      // and with it no row.
      return targets[0] === ON_LOAN
        ? texts(localize('social.requirements.loanplayers'), describeTarget(AT_MOST, [0]))
        : texts('');
    default:
      // The range test comes first because toFigureRow can't name a number that the enum lacks.
      return isFigure(attribute) ? toFigureRow(requirement) : texts('');
  }
}
