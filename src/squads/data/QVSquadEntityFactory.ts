/*
 * Turns back end records into squad entities. Each public method for squads first has a private
 * generator translate its record into plain options, then passes these to create, and finally sets
 * what the options don't cover, such as tactics or the flag of a challenge or a team of the week.
 * Slots are matched with records by array position, and a squad gets its full number of player
 * slots however few records there are. Missing lists are read through readList. createTacticPreset
 * stands apart: it makes a tactics profile from a manager's preset and no squad.
 */
import { ZDCPlayerRequirementType, type SquadType } from '../../backend/wire/squads.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import type { QVChemistryService } from '../../items/chemistry/QVChemistryService.ts';
import { ItemType } from '../../items/enums/itemEnums.ts';
import type { ItemRecord, TacticPresetRecord } from '../../items/records/ItemRecord.ts';
import { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { readList } from '../../items/records/reading/readValues.ts';
import type { QVTeamConfigRepository } from '../../items/reference/QVTeamConfigRepository.ts';
import { QVPlayerRoleVO } from '../../items/roles/QVPlayerRoleVO.ts';
import type { QVSquadFormationDTO } from '../../items/squads/QVSquadFormationDTO.ts';
import { QVTacticsProfileVO } from '../../items/squads/QVTacticsProfileVO.ts';
import {
  getDefensiveStyleFromLineHeight,
  getOffensiveStyleFromDBOffensiveStyle,
} from '../../items/squads/tacticStyles.ts';
import { factories } from '../../registries.ts';
import { QVSquadChemCalculatorUtils } from './chemistry/QVSquadChemCalculatorUtils.ts';
import { QVSquadEntity } from './records/QVSquadEntity.ts';
import { QVSquadSlotEntity } from './records/QVSquadSlotEntity.ts';
import {
  QVZDCPlayerRequirementDTO,
  type SlotCondition,
  type SlotRequirementRecord,
} from './records/QVZDCPlayerRequirementDTO.ts';
import type { SquadOptions } from './records/SquadLineup.ts';
import { findFormation } from './findFormation.ts';
import type { QVSquadDAO } from './requests/QVSquadDAO.ts';
import { createRoles } from './tactics/createRoles.ts';
import { QVSquadTacticsEntityFactory, type TacticRecord } from './tactics/QVSquadTacticsEntityFactory.ts';
import { TACTICS_SLOTS, TacticsProfileSlot, TacticState } from './tactics/tacticEnums.ts';

interface SlotRecord {
  readonly kitNumber?: number;
  readonly itemData?: ItemRecord;
}

/** A squad as the back end sends it. Those in lists come without players and manager. */
export interface SquadRecord {
  readonly id?: number;
  readonly squadName?: string;
  readonly clubName?: string;
  readonly personaId?: number;
  readonly captain?: number;
  readonly chemistry?: number;
  readonly formation?: string;
  /**
   * Goes before rating wherever it is a number, except in the squads of challenges, which read
   * rating alone.
   */
  readonly starRating?: number;
  readonly rating?: number;
  readonly valid?: boolean;
  /**
   * An empty text counts as no type at all.
   */
  readonly squadType?: SquadType | '';
  readonly tactics?: readonly TacticRecord[];
  readonly manager?: readonly ItemRecord[] | ItemRecord;
  /** In the order of the slots. */
  readonly players?: readonly SlotRecord[];
}

/** A team of the week, as it stands in the list of all of them. */
export interface FeaturedSquadRecord {
  readonly id: number;
  readonly formation: string;
  readonly name: string;
  readonly rating: number;
}

/** Reads what a challenge asks of a slot. */
interface ConditionReader {
  /**
   * Called only for slots that take a custom brick; the conditions of other slots are not read.
   */
  createRequirements(records: readonly object[]): SlotCondition[];
}

const { TOTAL_PLAYERS, FIELD_PLAYERS, MANAGER_SLOT_INDEX } = QVSquadEntity;

/**
 * Without a known formation the slot is still made, only with no position.
 */
function createSlot(index: number, formation: QVSquadFormationDTO | undefined, item: QVItemEntity): QVSquadSlotEntity {
  const slot = new QVSquadSlotEntity(index, formation?.getPosition(index));
  slot.item = item;
  return slot;
}

/**
 * The type is set after creation, whatever the record says, because player records may come
 * without one. With no record the slot still gets an item, so that it is never left without.
 */
function createPlayer(record?: ItemRecord): QVItemEntity {
  const item = factories.Item.createItem(record);
  item.type = ItemType.PLAYER;
  return item;
}

/**
 * The manager has a place of his or her own in the record, or the last one in the list of slots. Without either it is not
 * known whether there is a manager; an empty list says that there is none.
 */
function createManager({ manager, players }: SquadRecord): QVItemEntity {
  // The flat call makes a single record and a list look alike, so that the first entry can be
  // taken from either. If the field is missing, the entry at MANAGER_SLOT_INDEX in the list of
  // players is used.
  const [first] = [manager ?? readList(players)[MANAGER_SLOT_INDEX]?.itemData].flat();
  // Only a list without a first entry means nobody. A missing field must not end up here, since
  // createItem is then given undefined and the squad can tell the two cases apart.
  const isNobody = Array.isArray(manager) && !first;
  const item = isNobody ? new QVItemEntity() : factories.Item.createItem(first);
  item.type = ItemType.MANAGER;
  return item;
}

/** Makes squads and their tactics from the back end's data. */
export class QVSquadEntityFactory extends KXObject {
  private readonly tacticsFactory = new QVSquadTacticsEntityFactory();

  constructor(
    private readonly squadDao: QVSquadDAO,
    private readonly chemistryService: QVChemistryService,
    private readonly teamConfig: QVTeamConfigRepository,
  ) {
    super();
  }

  /** One of the club's squads. It always has five tactics: where the user has none, there is an empty one. */
  createSquad(record: SquadRecord): QVSquadEntity {
    const squad = this.create(this.generateSquadConstructorOptions(record));
    const tactics = readList(record.tactics);
    // The user's own tactics go in first, so that the loop over the slots below can see which ones
    // are taken.
    for (const tactic of tactics) squad.setTacticMentality(this.tacticsFactory.createMentality(tactic));
    // Has to come before the loop below, which would otherwise fill slot 1 with an inactive
    // default and leave the squad without an active tactic.
    if (tactics.length === 0) this.addFirstTactic(squad);
    for (const slot of TACTICS_SLOTS) {
      // A slot that has a tactic keeps it. With one record for slot 2, defaults are made for the
      // other four.
      if (squad.getTacticMentalityById(slot)) continue;
      squad.setTacticMentality(this.tacticsFactory.createDefaultMentality(slot, squad));
    }
    // If several tactics are active, the last in the squad's list wins. If none is,
    // activeTacticSlot keeps the value that the squad started with.
    const active = squad.getTacticMentalities().findLast(({ state }) => state === TacticState.ACTIVE);
    if (active) squad.activeTacticSlot = active.id;
    return squad;
  }

  /** The squad of a challenge, which may have taken some of the starting slots from the user. */
  createZDCSquad(
    record: SquadRecord,
    conditionReader: ConditionReader,
    requirements: readonly SlotRequirementRecord[],
  ): QVSquadEntity {
    const squad = this.create(this.generateZDCSquadConstructorOptions(record, conditionReader, requirements));
    squad.setZDC(true);
    return squad;
  }

  /** A team of the week without its players. */
  createTOTWPartial(record: FeaturedSquadRecord): QVSquadEntity {
    const squad = this.create(this.generateTOTWSquadConstructorOptions(record));
    squad.setTOTW(true);
    return squad;
  }

  createTOTWSquad(record: SquadRecord): QVSquadEntity {
    // Roles still come from the record's active tactic by way of the options, but no tactics are
    // added to the squad as createSquad does.
    const squad = this.create(this.generateSquadConstructorOptions(record));
    squad.setTOTW(true);
    return squad;
  }

  /** The tactics that a manager brings along; none when their formation is unknown. */
  createTacticPreset(managerId: number, preset: TacticPresetRecord): QVTacticsProfileVO | undefined {
    const formation = findFormation(preset.formation);
    // A formation without an id is refused as well, because the profile refers to its formation by
    // id alone.
    if (!formation?.id) {
      console.warn('Unrecognised formation sent by manager');
      return undefined;
    }
    // The styles are told apart by their order: build-up first, line height second. Each becomes 0
    // further down if it is missing.
    const [buildUp, lineHeight] = readList(preset.styles).map((style) => style?.value);
    const roles = readList(preset.instructions).flatMap((instruction) => {
      const position = formation.getPosition(instruction?.index);
      // An instruction for a slot that the formation doesn't have is left out; the empty list
      // disappears in flatMap.
      if (!position) return [];
      // The role needs the type of its position before the packed value is parsed into it.
      const role = new QVPlayerRoleVO(position.typeId);
      role.parseBitwiseInteger(instruction.value);
      return role;
    });
    // The line height is used twice, once to find the defensive style and once as its value, while
    // the build-up only selects the offensive style.
    return new QVTacticsProfileVO({
      id: managerId,
      name: preset.name,
      formations: [{ id: formation.id, roles }],
      offStyle: { id: getOffensiveStyleFromDBOffensiveStyle(buildUp ?? 0), value: 0 },
      defStyle: { id: getDefensiveStyleFromLineHeight(lineHeight ?? 0), value: lineHeight ?? 0 },
    });
  }

  private generateSquadConstructorOptions(record: SquadRecord): SquadOptions {
    const formation = findFormation(record.formation);
    const activeTactic = record.tactics?.find(({ state }) => state === 'ACTIVE');
    // A record with tactics but no active one still goes through createRoles, with an empty list
    // of values. Only a record without the tactics field skips it and leaves the starters without
    // roles for now; in createSquad, addFirstTactic then supplies them.
    const roles = record.tactics
      ? createRoles(
          formation,
          readList(activeTactic?.instructions).map(({ value }) => value),
        )
      : [];
    const players = readList(record.players);
    return {
      id: record.id,
      owner: record.personaId,
      captain: record.captain,
      name: record.squadName || record.clubName,
      formation,
      rating: ValueUtils.isNumber(record.starRating) ? record.starRating : record.rating,
      chemistry: record.chemistry,
      valid: record.valid,
      type: record.squadType || undefined,
      players: Array.from({ length: TOTAL_PLAYERS }, (_, index) => {
        // Past the end of the list the record is undefined, so a squad from a list gets an item
        // without data in each slot.
        const slot = createSlot(index, formation, createPlayer(players[index]?.itemData));
        slot.kitNumber = players[index]?.kitNumber ?? 0;
        // A role type of 0 is stored as undefined, which stands for no role.
        slot.playerRole = roles[index]?.type || undefined;
        return slot;
      }),
      manager: createSlot(MANAGER_SLOT_INDEX, undefined, createManager(record)),
    };
  }

  private generateZDCSquadConstructorOptions(
    record: SquadRecord,
    conditionReader: ConditionReader,
    requirementRecords: readonly SlotRequirementRecord[],
  ): SquadOptions {
    const formation = findFormation(record.formation);
    // Only starters can have requirements, so further rows are cut off. Rows are matched with
    // slots by their order here, while the brick indices below come from each requirement's own
    // index; the records therefore have to arrive in the order of the slots.
    const requirements = requirementRecords.slice(0, FIELD_PLAYERS).map((row) => {
      const isCard = row.playerType === ZDCPlayerRequirementType.CUSTOM_BRICK;
      return new QVZDCPlayerRequirementDTO(row, isCard ? conditionReader.createRequirements(readList(row.elgReq)) : []);
    });
    const players = readList(record.players);
    return {
      id: record.id,
      formation,
      rating: record.rating,
      chemistry: record.chemistry,
      players: Array.from({ length: TOTAL_PLAYERS }, (_, index) => {
        const itemData = players[index]?.itemData;
        const requirement = requirements[index];
        // On the bench there is no requirement, so an ordinary item is made there. A custom brick
        // needs its own kind of item, even if the record holds a player's data.
        const item = requirement?.isCustomBrickType()
          ? factories.Item.createCustomBrickItem(itemData)
          : factories.Item.createItem(itemData);
        item.type = ItemType.PLAYER;
        const slot = createSlot(index, formation, item);
        // Also called with undefined, for slots of which nothing is asked.
        slot.setRequirement(requirement);
        return slot;
      }),
      simpleBrickIndices: requirements.filter((one) => one.isRegularBrickType()).map(({ index }) => index),
      customBrickIndices: requirements.filter((one) => one.isCustomBrickType()).map(({ index }) => index),
    };
  }

  private generateTOTWSquadConstructorOptions({
    id,
    name,
    rating,
    formation: formationName,
  }: FeaturedSquadRecord): SquadOptions {
    const formation = findFormation(formationName);
    // Each slot gets an item of its own, so changing one later does not affect the others. No
    // manager is passed on.
    const players = Array.from({ length: TOTAL_PLAYERS }, (_, index) =>
      createSlot(index, formation, new QVItemEntity({ type: ItemType.PLAYER })),
    );
    return { id, name, rating, formation, players };
  }

  /**
   * Gives a squad without tactics an active one in slot 1 and hands its roles to the starters,
   * which had none from the record. It is marked as customized, unlike the defaults that
   * createSquad puts in the other four slots.
   */
  private addFirstTactic(squad: QVSquadEntity): void {
    const tactic = this.tacticsFactory.createDefaultMentality(TacticsProfileSlot.TACTICS_SLOT_1, squad, true);
    tactic.customized = true;
    for (const slot of squad.getFieldPlayers()) {
      // The instructions are keyed by slot index; a starter without one, or with a role type of 0,
      // ends up without a role.
      slot.playerRole = tactic.instructions.get(slot.index)?.type || undefined;
    }
    squad.setTacticMentality(tactic);
  }

  /**
   * The one place where squads are constructed, so that each gets the same DAO and a chemistry
   * calculator of its own.
   */
  private create(options: SquadOptions): QVSquadEntity {
    const calculator = new QVSquadChemCalculatorUtils(this.chemistryService, this.teamConfig);
    return new QVSquadEntity(options, this.squadDao, calculator);
  }
}
