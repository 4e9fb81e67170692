/*
 * Translates the numeric ids of evolution requirements and upgrades into the app's card
 * attributes, localized names and current player figures, and words how often an evolution can be
 * repeated. Two sets of ids are in play: requirements use AcademyEligibilityAttribute, upgrades
 * AcademyStatEnum, and each lookup takes only its own. An id is tried against small tables and
 * against ranges or the group checks inherited from AcademyStatUtils; what fits nowhere ends as -1
 * or the blank text. Nothing is kept between calls, but the texts come from the Localization
 * service, which must have its strings by then.
 */
import { AcademyEligibilityAttribute } from '../../backend/wire/evolutions.ts';
import { BLANK_STR } from '../../core/constants/appConstants.ts';
import { GrammaticalGender } from '../../core/texts/grammar.ts';
import { AcademyStatEnum } from '../../items/enums/AcademyStatEnum.ts';
import { PlayerAttribute } from '../../items/enums/itemEnums.ts';
import { ItemSubAttribute } from '../../items/players/ItemSubAttribute.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { AcademyStatUtils } from '../../items/records/upgrades/AcademyStatUtils.ts';
import { services } from '../../registries.ts';
import type { QVAcademyAwardEntity } from './records/QVAcademyAwardEntity.ts';
import type { QVAcademySlotEntity } from './records/QVAcademySlotEntity.ts';

const NO_BREAK_SPACE = '\u00a0';

const Stat = AcademyStatEnum;
const Attribute = AcademyEligibilityAttribute;
/**
 * It can't be 0, as that is a proper result: PACE, the first of its range, maps to 0.
 */
const NONE = -1;

/**
 * Upgrades with a fixed text. The keys don't always follow the stat's name: PHYSICALITY reads the
 * heading text, which is "Strength" in English, and GK_SPEED the acceleration text, "Speed".
 */
const statTexts: Readonly<Record<number, string>> = {
  [Stat.OVR]: 'extendedPlayerInfo.general.overall',
  [Stat.RARITY]: 'extendedPlayerInfo.general.rarity',
  [Stat.PACE]: 'extendedPlayerInfo.stats.pace',
  [Stat.SHOOTING]: 'extendedPlayerInfo.stats.shooting',
  [Stat.PASSING]: 'extendedPlayerInfo.stats.passing',
  [Stat.DRIBBLING_MAIN]: 'extendedPlayerInfo.stats.dribbling',
  [Stat.DEFENSE]: 'extendedPlayerInfo.stats.defending',
  [Stat.PHYSICALITY]: 'extendedPlayerInfo.stats.heading',
  [Stat.GK_DIVING]: 'extendedPlayerInfo.stats.diving',
  [Stat.GK_HANDLING]: 'extendedPlayerInfo.stats.handling',
  [Stat.GK_KICKING]: 'extendedPlayerInfo.stats.kicking',
  [Stat.GK_REFLEXES]: 'extendedPlayerInfo.stats.reflexes',
  [Stat.GK_SPEED]: 'extendedPlayerInfo.stats.acceleration',
  [Stat.GK_POSITIONING]: 'extendedPlayerInfo.stats.positioning',
  [Stat.SKILL_MOVES]: 'item.subattribute.skillmove',
  [Stat.WEAK_FOOT]: 'item.subattribute.weakfoot',
  [Stat.COSMETIC_UPGRADE]: 'item.customisation.reward',
};

/** The figures of a goalkeeper's card. Those of the others stand side by side. */
const goalkeeperAttributes: Readonly<Record<number, PlayerAttribute>> = {
  [Attribute.DIVING]: PlayerAttribute.ONE,
  [Attribute.HANDLING]: PlayerAttribute.TWO,
  [Attribute.KICKING]: PlayerAttribute.THREE,
  [Attribute.REFLEXES]: PlayerAttribute.FOUR,
  [Attribute.SPEED]: PlayerAttribute.FIVE,
  [Attribute.GK_POSITIONING]: PlayerAttribute.SIX,
};

/**
 * GK_POSITIONING is in both goalkeeper tables, so it answers as a figure of the card and as a
 * detailed attribute. The other detailed ones have ids of their own, as GK_DIVING beside DIVING.
 */
const goalkeeperSubAttributes: Readonly<Record<number, ItemSubAttribute>> = {
  [Attribute.GK_DIVING]: ItemSubAttribute.gkdiving,
  [Attribute.GK_HANDLING]: ItemSubAttribute.gkhandling,
  [Attribute.GK_KICKING]: ItemSubAttribute.gkkicking,
  [Attribute.GK_REFLEXES]: ItemSubAttribute.gkreflexes,
  [Attribute.GK_POSITIONING]: ItemSubAttribute.gkpositioning,
  [Attribute.GK_POSITIONING_SUB]: ItemSubAttribute.gkpositioning,
};

/**
 * Both ends belong to the range.
 */
function isBetween(id: number, first: number, last: number): boolean {
  return first <= id && id <= last;
}

/** What an evolution's upgrades and requirements are about, in the app's own terms and in the user's words. */
export class QVAcademyUtils extends AcademyStatUtils {
  /** Which figure of the card a requirement is about; -1 for none. A goalkeeper has other figures in the same places. */
  static getPlayerAttrByAcademyEligibilityAttr(attribute: number): PlayerAttribute | -1 {
    // Relies on the ids from PACE to PHYSICALITY being consecutive and in the order of
    // PlayerAttribute: PACE gives 0, the next id 1. A new id in between would shift all that
    // follow without an error.
    if (isBetween(attribute, Attribute.PACE, Attribute.PHYSICALITY))
      return (attribute - Attribute.PACE) as PlayerAttribute;
    return goalkeeperAttributes[attribute] ?? NONE;
  }

  /** Which detailed attribute a requirement is about; -1 for none. */
  static getPlayerSubAttrByAcademyEligibilityAttr(attribute: number): ItemSubAttribute | -1 {
    // The same subtraction as for the card's figures, so ACCELERATION to PENALTIES must run in
    // step with ItemSubAttribute, starting at 0.
    const isOutfield = isBetween(attribute, Attribute.ACCELERATION, Attribute.PENALTIES);
    if (isOutfield) return (attribute - Attribute.ACCELERATION) as ItemSubAttribute;
    return goalkeeperSubAttributes[attribute] ?? NONE;
  }

  /** What an upgrade makes better; of a role the position. */
  static mapAttributeIdToLocString(id: number, gender: GrammaticalGender = GrammaticalGender.NEUTER): string {
    const { Localization } = services;
    const key = statTexts[id];
    // The fixed texts come first; only ids without one are sorted by group below.
    if (key) return Localization.localize(key);
    if (this.isSubAttributeBonus(id)) {
      // The enum member's name becomes part of the localization key, so renaming a member of
      // ItemSubAttribute would lose its text.
      return Localization.localize(`item.subattribute.${ItemSubAttribute[this.getSubAttributeByUpgradeId(id)]}`);
    }
    // A role is named by where it is played: GK_SWEEPER_KEEPER gives "GK".
    if (this.isPositionBonus(id) || this.isRoleBonus(id)) {
      return QVLocalizationUtil.positionIdToName(this.mapEvolutionStatToPlayerPosition(id), Localization);
    }
    if (!this.isTraitBonus(id)) return BLANK_STR;
    const traitKey = `extendedPlayerInfo.signatureAbility.name.${this.getTraitByAcademyEnum(id)}`;
    // Only trait names are asked for with the gender; the other texts ignore it.
    return Localization.localize(traitKey, [], { gender });
  }

  /** What an award's stat has come to on the player; -1 where there is no figure for it. */
  static getPlayerFinalStatValue(item: QVItemEntity | undefined, { type, value = 0 }: QVAcademyAwardEntity): number {
    // A missing player counts as an invalid one and gives -1.
    if (!item?.isValid()) return NONE;
    if (type === Stat.OVR) return item.rating;
    if (type === Stat.WEAK_FOOT) return item.getWeakFoot();
    if (type === Stat.SKILL_MOVES) return item.getSkillMoves();
    if (this.isAttributeBonus(type)) return item.getAttribute(this.getAttributeByUpgradeId(type));
    if (this.isSubAttributeBonus(type))
      return item.getSubAttribute(this.getSubAttributeByUpgradeId(type))?.rating ?? NONE;
    // How many positions the player has altogether, not whether this one is among them. With ST
    // and CF it is 2, whatever position the award names.
    if (this.isPositionBonus(type)) return item.possiblePositions.length;
    // What is left and isn't a trait, such as a rarity or a role, has no figure.
    if (!this.isTraitBonus(type)) return NONE;
    // Above 1 the award is about plus traits, otherwise about basic ones, also when it has no
    // value and the default 0 applies. The result is the number of all such traits on the player,
    // not only the awarded one.
    return value > 1 ? item.getNumPlusRoroDezovs() : item.getNumBasicRoroDezovs();
  }

  /** How often a repeatable evolution can still be done, and when again. */
  static formatRepeatabilityInfo(slot: QVAcademySlotEntity): string {
    const { Localization } = services;
    // Comes before everything else, since neither a count nor a waiting time is of use when
    // enrollment closes before the cooldown is over.
    if (slot.willEnrollmentExpireBeforeCooldownEnds()) {
      return Localization.localize('academy.slot.repeatable.expiringSoon');
    }
    const count = this.countRepetitions(slot);
    // During a cooldown it is the time that is left, otherwise the whole period that would follow.
    const seconds = slot.isOnCooldown() ? slot.getCooldownTimeRemaining() : slot.getRefreshPeriodTime();
    const isLastTime = slot.getRemainingRepetitions() === 0 && !slot.hasAdditionalRepetitions();
    // Without a period, as with -1, or with no repeat left and no extra ones, there is no next
    // time to announce. The count then keeps its ordinary spaces and may wrap anywhere.
    if (seconds <= 0 || isLastTime) return count;
    const time = Localization.localizeTimeRemaining(seconds);
    const parts = [count, Localization.localize('academy.slot.repeatable.refreshTime', [time])];
    // Inside each part the spaces don't break, so a narrow line can only wrap around the bar
    // between the two.
    return parts.map((part) => part.replaceAll(' ', NO_BREAK_SPACE)).join(' | ');
  }

  private static countRepetitions(slot: QVAcademySlotEntity): string {
    const { Localization } = services;
    // Has to precede the counting, because unlimited repeats are marked by -1 and not by a number
    // that could be shown.
    if (slot.hasUnlimitedRepetitions()) return Localization.localize('academy.slot.repeatable.unlimited');
    const additional = slot.getAdditionalRepetitions();
    const counts = [slot.getRemainingRepetitions(), additional];
    // Exactly one extra repeat has a text of its own, for the singular. The order in counts
    // matters to the texts: what remains first, then the extras, as in "3 + 1 extra".
    if (additional === 1) return Localization.localize('academy.slot.repeatable.withAdditionalOne', counts);
    const hasMore = slot.hasAdditionalRepetitions();
    return Localization.localize(
      hasMore ? 'academy.slot.repeatable.withAdditional' : 'academy.slot.repeatable',
      counts,
    );
  }
}
