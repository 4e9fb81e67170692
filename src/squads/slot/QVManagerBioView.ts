/*
 * Turns a manager's item or tactics profile into localized pairs of label and value and draws them
 * as rows under headers. The describe functions gather the pairs and the view's render methods
 * pass them to showFacts, which makes the rows. Both render methods empty the component list
 * first, so one tab replaces what the other has drawn. The view keeps no item and no record of the
 * chosen tab: its caller sets up the tabs, then picks the render method that fits.
 */
import { numericEnum, type EnumValue } from '../../core/base/enums.ts';
import { QVItemBioRowView } from '../../itemdetails/bio/parts/QVItemBioRowView.ts';
import { QVItemBioView } from '../../itemdetails/bio/parts/QVItemBioView.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../items/QVLocalizationUtil.ts';
import type { QVTacticsProfileVO } from '../../items/squads/QVTacticsProfileVO.ts';
import { repositories, services } from '../../registries.ts';

/** The tabs of a manager's page. */
export const ManagerBioDisplayGroup = numericEnum({ INFO: 0, TACTICAL_PRESET: 1 });
/**
 * Shares its name with the constant above, so one import serves both as value and as type.
 */
export type ManagerBioDisplayGroup = EnumValue<typeof ManagerBioDisplayGroup>;

/**
 * Both halves are strings, so the compiler won't notice if they are swapped; showFacts takes them
 * apart by position.
 */
type Fact = readonly [label: string, value: string];

/**
 * The names come from the item's static data, while nation and league are ids on the item that are
 * looked up as texts.
 */
function describePerson(item: QVItemEntity): Fact[] {
  const { Localization: texts } = services;
  const { gender, nationId, leagueId } = item;
  const { fullName, knownAs } = item.getStaticData();
  return [
    [texts.localize('extendedPlayerInfo.general.firstName'), fullName],
    [texts.localize('extendedPlayerInfo.general.knownAs', [], { gender }), knownAs],
    [texts.localize('extendedPlayerInfo.general.nation'), QVLocalizationUtil.nationIdToName(nationId, texts)],
    [texts.localize('extendedManagerInfo.general.currentLeague'), QVLocalizationUtil.leagueIdToName(leagueId, texts)],
  ];
}

/**
 * The match figures are given both overall and for the current club; describeCards splits them.
 */
function describeCareer(item: QVItemEntity): Fact[] {
  const { Localization: texts } = services;
  // Passes the total, the part from elsewhere and the part from here: a total of 10 with 4 here
  // gives 10, 6 and 4. The floor of 0 matters when the total is below the figure for here: 3 and 4
  // would otherwise give -1.
  const describeCards = (total: number, here: number) =>
    texts.localize('extendedPlayerInfo.details.cards', [total, Math.max(0, total - here), here]);
  return [
    [texts.localize('extendedManagerInfo.general.boughtFor'), String(item.lastSalePrice)],
    [texts.localize('extendedPlayerInfo.general.numberOfOwners'), String(item.owners)],
    [
      texts.localize('extendedPlayerInfo.general.tradeStatus'),
      item.tradable
        ? texts.localize('extendedManagerInfo.general.tradeable')
        : texts.localize('extendedManagerInfo.general.untradeable'),
    ],
    [
      texts.localize('extendedPlayerInfo.general.gamesPlayed'),
      describeCards(item.getTotalGamesPlayed(), item.getGamesPlayed()),
    ],
    [
      texts.localize('extendedManagerInfo.general.wins'),
      describeCards(item.getTotalWins(), item.getWinAtCurrentClub()),
    ],
    [
      texts.localize('extendedManagerInfo.general.losses'),
      describeCards(item.getTotalLosses(), item.getLossesAtCurrentClub()),
    ],
    [
      texts.localize('extendedManagerInfo.general.draws'),
      describeCards(item.getTotalDraws(), item.getDrawsAtCurrentClub()),
    ],
    [
      texts.localize('extendedManagerInfo.general.cleansheets'),
      describeCards(item.getTotalCleanSheets(), item.getCleanSheetsAtCurrentClub()),
    ],
  ];
}

/**
 * The rows for name and styles are there in any case; the one for the formation depends on the
 * lookup below.
 */
function describePreset({ name, formation, offensiveStyleId, defensiveStyleId }: QVTacticsProfileVO): Fact[] {
  const { Localization: texts } = services;
  // The profile's formation supplies the id, the repository's record the name. Without a
  // formation, or without a record for it, the row is left out.
  const record = formation && repositories.Squad.getFormationById(formation.id);
  const facts: Fact[] = [[texts.localize('extendedManagerInfo.general.tacticalPreset'), name]];
  if (record) {
    const formationName = QVLocalizationUtil.formationDbNameToName(record.name, texts);
    facts.push([texts.localize('extendedManagerInfo.general.formation'), formationName]);
  }
  // The style ids become part of the text's key, so an id of 2 asks for
  // "tactics.style.offensive.2". A new style needs a text under such a key.
  facts.push(
    [
      texts.localize('extendedManagerInfo.general.buildUpStyle'),
      texts.localize(`tactics.style.offensive.${offensiveStyleId}`),
    ],
    [
      texts.localize('extendedManagerInfo.general.defensiveStyle'),
      texts.localize(`tactics.style.defensive.${defensiveStyleId}`),
    ],
  );
  return facts;
}

/** All that is known of a manager: the person on one tab, his or her tactics on the other. */
export class QVManagerBioView extends QVItemBioView {
  /**
   * The first half of each pair comes back as the id in the tap event, where the controller
   * compares it with ManagerBioDisplayGroup.
   */
  setupNavigation(): void {
    const { Localization } = services;
    this.setTabs([
      [ManagerBioDisplayGroup.INFO, Localization.localize('extendedPlayerInfo.tab.general')],
      [ManagerBioDisplayGroup.TACTICAL_PRESET, Localization.localize('extendedManagerInfo.tab.preset')],
    ]);
  }

  renderInfo(item: QVItemEntity): void {
    const { Localization } = services;
    this.clearComponentList();
    // The gender goes along so that a translation can agree with the manager.
    this.createHeader(Localization.localize('extendedManagerInfo.header', [], { gender: item.gender }));
    this.showFacts(describePerson(item));
    this.createHeader(Localization.localize('extendedPlayerInfo.general.itemDetails'));
    this.showFacts(describeCareer(item));
  }

  renderTacticalInfo(preset: QVTacticsProfileVO): void {
    this.clearComponentList();
    this.createHeader(services.Localization.localize('extendedManagerInfo.general.preset'));
    this.showFacts(describePreset(preset));
  }

  private showFacts(facts: readonly Fact[]): void {
    this.createItemBioListView(facts.map(([label, value]) => new QVItemBioRowView(label, value)));
  }
}
