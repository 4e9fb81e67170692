/*
 * Works out chemistry in two passes. The first gathers what starters and manager contribute to
 * their clubs, leagues and nations in one table for each of the three; the second reads from the
 * finished tables what each starter earns. Both passes work on members, which join an item with
 * its profile, its ids and whether it stands in position. With a profile, the profile's rules set
 * the amounts and can share them with the whole squad; without one, fixed amounts apply. The
 * rating must wait until the tables are complete, because a later member can still raise what an
 * earlier one earns.
 */
import {
  ChemistryParamId,
  ChemistryProfileId,
  ChemistryProfileRuleCalculationType,
} from '../../../backend/wire/chemistry.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import type { QVChemistryProfileEntity } from '../../../items/chemistry/QVChemistryProfileEntity.ts';
import type { QVChemistryService } from '../../../items/chemistry/QVChemistryService.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { QVTeamConfigRepository } from '../../../items/reference/QVTeamConfigRepository.ts';
import type { QVSquadFormationDTO } from '../../../items/squads/QVSquadFormationDTO.ts';
import type { QVSquadPositionDTO } from '../../../items/squads/QVSquadPositionDTO.ts';
import { ContributionTable } from './ContributionTable.ts';
import { QVSquadChemistryVO } from './QVSquadChemistryVO.ts';
import { QVSquadSlotChemistryVO } from './QVSquadSlotChemistryVO.ts';

/** Someone in the squad. */
interface Member {
  readonly item: QVItemEntity;
  /** Without one, the rules are those of the time before profiles. */
  readonly profile: QVChemistryProfileEntity | undefined;
  /**
   * Decides whether a contribution is counted or only recorded as missed, and whether the player
   * gets any points.
   */
  readonly isInPosition: boolean;
  /** The ids of club, league and nation. */
  readonly metaIds: Readonly<Record<ChemistryParamId, number>>;
}

const { CLUB, LEAGUE, NATION } = ChemistryParamId;
const { UNIVERSAL_WITH_PLAYER_COUNT } = ChemistryProfileRuleCalculationType;
const { LEGENDS_CLUB_ID, LEGENDS_LEAGUE_ID, LEAGUE_HERO_CLUB_ID, HALL_OF_VOQ_CLUB_ID } = QVItemEntity;
/**
 * Cards with these clubs are kept out of the club table, or two legends could count as club mates.
 */
const restrictedClubs: readonly number[] = [LEGENDS_CLUB_ID, LEAGUE_HERO_CLUB_ID, HALL_OF_VOQ_CLUB_ID];

/** Works out how well the players of a squad fit together. */
export class QVSquadChemCalculatorUtils extends KXObject {
  static readonly FIELD_PLAYERS = 11;
  static readonly SLOT_MAX_CHEMISTRY = 3;

  constructor(
    private readonly chemistry: QVChemistryService,
    private readonly teamConfig: QVTeamConfigRepository,
  ) {
    super();
  }

  /** The items are in the order of the slots; after the starting eleven they don't matter. */
  calculate(formation: QVSquadFormationDTO, items: readonly QVItemEntity[], manager: QVItemEntity): QVSquadChemistryVO {
    const { FIELD_PLAYERS } = QVSquadChemCalculatorUtils;
    // The members are all made before anything is counted, since shared contributions and legends
    // depend on the whole eleven. The index in the list picks the position in the formation.
    const starters = items
      .slice(0, FIELD_PLAYERS)
      .map((item, slot) => this.createMember(item, formation.getPosition(slot)));
    // The order of the ids is also the order of the records in the result.
    const tables = [CLUB, LEAGUE, NATION].map((id) => new ContributionTable(id, this.chemistry.getParameter(id)));

    // The manager contributes but isn't one of the starters, so he gets no slot and isn't counted
    // among the players of a rarity.
    for (const member of [...starters, this.createMember(manager)]) {
      if (!this.canContribute(member.item)) continue;
      for (const table of tables) this.addContributions(table, member, starters);
    }
    // Sharing has to wait until every member has been seen. Done earlier, it would pass over clubs
    // and leagues that come up later, and use amounts that aren't final.
    for (const table of tables) table.addShared();

    // Must come before the records are made: reading the points cuts the contributions to the last
    // step, so that 11 players of a club are recorded as 8 if that is the last step.
    const slots = starters.map((member) => this.rate(member, tables));
    return new QVSquadChemistryVO(
      tables.flatMap((table) => table.toRecords()),
      slots,
    );
  }

  canContribute(item: QVItemEntity): boolean {
    return item.isValid() || item.isCustomBrick();
  }

  /** An item that an evolution has given its rarity follows the rarity's profile only where that says so. */
  getChemProfileForPlayer(item: QVItemEntity): QVChemistryProfileEntity | undefined {
    if (!this.chemistry.isFeatureEnabled()) return undefined;
    const profile = this.chemistry.getRarityProfile(item.rareflag);
    // A card that has had its rarity from the start follows that rarity's profile, even if it is a
    // legend or a hero. The checks below are for rarities without a profile and for those that an
    // evolution has given.
    if (profile && item.getBaseRarity() === item.rareflag) return profile;
    const { BASE, HERO, ICON } = ChemistryProfileId;
    if (item.isLegend()) return profile?.iconOverride ? profile : this.chemistry.getProfileById(ICON);
    if (item.isLeagueHeroItem()) return profile?.heroOverride ? profile : this.chemistry.getProfileById(HERO);
    return profile?.baseOverride ? profile : this.chemistry.getProfileById(BASE);
  }

  /**
   * A profile alone decides if there is one, and an id that it has no rule for gets 0. Without a
   * profile a nation gets 1 from anyone, a super chem card gives 2 to its league, and legends,
   * heroes and managers give nothing to a club.
   */
  getContribution(id: ChemistryParamId, item: QVItemEntity, profile?: QVChemistryProfileEntity): number {
    if (profile) return profile.getRuleByParamId(id)?.contribution ?? 0;
    if (id === NATION) return 1;
    if (item.isSuperChem()) return id === LEAGUE ? 2 : 1;
    const hasNoClub = item.isLeagueHeroItem() || item.isLegend() || item.isManager();
    return id === CLUB && hasNoClub ? 0 : 1;
  }

  /** Whether the item needs nobody else for its chemistry. */
  isMaxChem(item: QVItemEntity, profile?: QVChemistryProfileEntity): boolean {
    // A profile can grant full chemistry but can't take it away from legends, heroes and super
    // chem cards.
    return profile?.maxChem || item.isLegend() || item.isLeagueHeroItem() || item.isSuperChem();
  }

  /** Some clubs count as one, such as a club's teams of women and men. */
  normalizeClubId(clubId: number): number {
    return this.teamConfig.getLinkedTeam(clubId);
  }

  /** Whether the club only says what kind of card it is. */
  isRestrictedClub(clubId: number): boolean {
    return restrictedClubs.includes(clubId);
  }

  isRestrictedLeague(leagueId: number): boolean {
    return leagueId === LEGENDS_LEAGUE_ID;
  }

  /**
   * A player for whom the formation has no position counts as out of position, while a manager is
   * in position without one. The club id is normalized here once, so that counting and rating look
   * up the same entry.
   */
  private createMember(item: QVItemEntity, position?: QVSquadPositionDTO): Member {
    return {
      item,
      profile: this.getChemProfileForPlayer(item),
      isInPosition: item.isManager() || (position !== undefined && item.possiblePositions.includes(position.typeId)),
      metaIds: { [CLUB]: this.normalizeClubId(item.teamId), [LEAGUE]: item.leagueId, [NATION]: item.nationId },
    };
  }

  private addContributions(table: ContributionTable, member: Member, starters: readonly Member[]): void {
    const { item, profile, isInPosition, metaIds } = member;
    const rule = profile?.getRuleByParamId(table.id);
    // Comes before the check for restricted ids, because legends have a restricted club and league
    // and would otherwise leave without sharing anything.
    if (rule?.calculationType === UNIVERSAL_WITH_PLAYER_COUNT) {
      this.shareContribution(table, member, starters, rule.contribution);
    }
    if (this.isRestricted(table.id, item)) return;

    const metaId = metaIds[table.id];
    // Has to be asked before the contribution is added, since adding creates the entry.
    const isFirst = !table.has(metaId);
    table.add(metaId, this.getContribution(table.id, item, profile), isInPosition);
    // Only ids that came with a profile receive the shared contributions. Without profiles legends
    // are added directly, once per league, when its first member comes up.
    if (profile) table.addSharer(metaId);
    else if (table.id === LEAGUE && isFirst) this.addLegends(table, metaId, starters);
  }

  /** Has all players of the member's rarity count for everyone. */
  private shareContribution(
    table: ContributionTable,
    { item, metaIds }: Member,
    starters: readonly Member[],
    contribution: number,
  ): void {
    // Each card of the rarity comes to the same totals, and the table replaces them instead of
    // adding. Three legends, one of them misplaced, thus leave 2 contributions and 1 missed at a
    // rule of 1, however often they are counted.
    const peers = starters.filter((starter) => starter.item.rareflag === item.rareflag);
    const inPosition = peers.filter((peer) => peer.isInPosition);
    const isRepresented = starters.some(
      (starter) => starter.isInPosition && starter.metaIds[table.id] === metaIds[table.id],
    );
    // Passing undefined makes the table keep the contributions that it has for the rarity, or 0 if
    // there are none, while the missed ones are replaced.
    table.setShared(
      item.rareflag,
      (peers.length - inPosition.length) * contribution,
      isRepresented ? inPosition.length * contribution : undefined,
    );
  }

  /** Without profiles, legends count for every league of the squad. */
  private addLegends(table: ContributionTable, leagueId: number, starters: readonly Member[]): void {
    const legends = starters.filter(({ item }) => item.isLegend());
    const inPosition = legends.filter((legend) => legend.isInPosition);
    const isRepresented = starters.some((starter) => starter.isInPosition && starter.metaIds[LEAGUE] === leagueId);
    // Legends in position only help a league that has a player in position; otherwise they are
    // missed as well. Three players of a league and one legend make 4.
    table.add(leagueId, inPosition.length, isRepresented);
    table.add(leagueId, legends.length - inPosition.length, false);
  }

  private rate(
    { item, profile, isInPosition, metaIds }: Member,
    tables: readonly ContributionTable[],
  ): QVSquadSlotChemistryVO {
    if (!this.canContribute(item)) return new QVSquadSlotChemistryVO();
    const { SLOT_MAX_CHEMISTRY } = QVSquadChemCalculatorUtils;
    const earned = tables
      .filter(({ parameter }) => parameter !== undefined)
      .map((table) => ({ id: table.id, points: table.getPoints(metaIds[table.id]) }));
    // Points at 3 for each of club, league and nation would make 9, of which a player keeps 3.
    const total = Math.min(
      SLOT_MAX_CHEMISTRY,
      earned.reduce((sum, { points }) => sum + points, 0),
    );
    // Out of position even a card with full chemistry gets 0. What its ties would earn is kept as
    // missed, and its parameters stay listed with 0 points.
    if (!isInPosition)
      return new QVSquadSlotChemistryVO(
        0,
        total,
        earned.map(({ id }) => ({ id, points: 0 })),
      );
    // Full chemistry replaces the total but not the points by parameter, which still show what the
    // ties alone earn.
    return new QVSquadSlotChemistryVO(this.isMaxChem(item, profile) ? SLOT_MAX_CHEMISTRY : total, 0, earned);
  }

  /**
   * Looks at the club id of the item itself, not at the normalized one.
   */
  private isRestricted(id: ChemistryParamId, { teamId, leagueId }: QVItemEntity): boolean {
    if (id === CLUB) return this.isRestrictedClub(teamId);
    return id === LEAGUE && this.isRestrictedLeague(leagueId);
  }
}
