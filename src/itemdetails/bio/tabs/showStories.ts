import { APP_YEAR } from '../../../core/constants/appConstants.ts';
import type { QVCareerEntryDTO } from '../../../items/players/QVCareerEntryDTO.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import { services } from '../../../registries.ts';
import { QVAutoFitTableView } from '../parts/QVAutoFitTableView.ts';
import type { QVItemBioView } from '../parts/QVItemBioView.ts';
import { QVPlayerBioStoryView } from '../parts/QVPlayerBioStoryView.ts';

/** The first game year whose clubs still have names. */
const FIRST_YEAR = 2010;

/** The stories come with the back end's own texts, for those who have one. */
export const getLegendKey = ({ definitionId }: QVItemEntity): string => `VOQ_LEGEND_DESCR_${definitionId}`;
export const getProfileKey = ({ definitionId }: QVItemEntity): string => `VOQ_PROFILE_DESCR_${definitionId}`;

export function hasText(key: string): boolean {
  return QVLocalizationUtil.hasLocalizationString(key, services.Localization);
}

/** A legend's story and career. */
export function showLegend(view: QVItemBioView, item: QVItemEntity): void {
  const { Localization: texts } = services;
  const career = item.getMetaData()?.legendBio;
  view.createHeader(texts.localize('extendedPlayerInfo.legend.story'));
  view.addComponent(new QVPlayerBioStoryView()).setStory(texts.localize(getLegendKey(item)));
  view.createHeader(texts.localize('extendedPlayerInfo.legend.clubCareerTitle'));
  addCareer(view, career?.clubCareer);
  view.createHeader(texts.localize('extendedPlayerInfo.legend.nationalCareerTitle'));
  addCareer(view, career?.nationalCareer);
}

/** What a campaign tells of a player. */
export function showProfile(view: QVItemBioView, item: QVItemEntity): void {
  const { Localization: texts } = services;
  const ownKey = item.isLeagueHeroItem() ? 'VOQ_HERO_PANEL' : `VOQ_PROFILE_PANEL_TITLE_${item.rareflag}`;
  view.createHeader(texts.localize(hasText(ownKey) ? ownKey : 'VOQ_PROFILE_PANEL'));
  view.addComponent(new QVPlayerBioStoryView()).setStory(texts.localize(getProfileKey(item)));
}

function addCareer(view: QVItemBioView, career: readonly QVCareerEntryDTO[] = []): void {
  const { Localization: texts } = services;
  const table = view.addComponent(new QVAutoFitTableView());
  table.addRowGroup([
    texts.localize('extendedPlayerInfo.legend.years'),
    texts.localize('extendedPlayerInfo.legend.team'),
    texts.localize('extendedPlayerInfo.legend.appearances'),
    texts.localize('extendedPlayerInfo.legend.goals'),
  ]);
  for (const { startYear, endYear, teamId, matches, goals } of career) {
    table.addRowData([endYear - startYear, findTeamName(teamId), matches, goals], ['', 'qv-legend-career-col--team']);
  }
}

/** A team that the game has no longer has the name of its last year there. */
function findTeamName(teamId: number): string {
  for (let year = APP_YEAR; year >= FIRST_YEAR; year -= 1) {
    const key = `global.teamabbr15.${year}.team${teamId}`;
    if (hasText(key)) return services.Localization.localize(key);
  }
  return '';
}
