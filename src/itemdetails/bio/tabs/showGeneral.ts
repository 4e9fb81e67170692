import { QVServerSettingsRepository } from '../../../backend/configuration/QVServerSettingsRepository.ts';
import { BLANK_STR, MS_PER_SECOND } from '../../../core/constants/appConstants.ts';
import { MeasurementSystem } from '../../../core/constants/MeasurementSystem.ts';
import { TextUtils } from '../../../core/utils/TextUtils.ts';
import { getCurrentSecond } from '../../../core/utils/seconds.ts';
import type { PlayerPosition } from '../../../items/enums/itemEnums.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import { services } from '../../../registries.ts';
import { QVStarRatingView } from '../../../squads/overview/QVStarRatingView.ts';
import type { KXView } from '../../../ui/base/KXView.ts';
import type { QVItemBioView } from '../parts/QVItemBioView.ts';
import { QVItemBioRowView } from '../parts/QVItemBioRowView.ts';

type Fact = readonly [label: string, value: string | KXView];

const { ONE_CLICK_ZDC_ENABLED } = QVServerSettingsRepository.KEY;
const MOST_STARS = 5;

/** Who the player is, and what has become of the card. */
export function showGeneral(view: QVItemBioView, item: QVItemEntity, system: MeasurementSystem): void {
  const { Localization: texts } = services;
  const show = (facts: readonly Fact[]) =>
    view.createItemBioListView(facts.map(([label, value]) => new QVItemBioRowView(label, value)));
  view.createHeader(texts.localize('extendedPlayerInfo.header', [], { gender: item.gender }));
  show([...describeWorth(item), ...describePerson(item, system), ...describePlay(item), ...describeTeam(item)]);
  view.createHeader(texts.localize('extendedPlayerInfo.general.itemDetails'));
  show(describeCareer(item));
}

function describeWorth(item: QVItemEntity): Fact[] {
  const { Configuration, Localization: texts } = services;
  const rarity = texts.localize(`item.raretype${item.rareflag}`);
  const tier = texts.localize(`search.cardLevels.cardLevel${item.getTier()}`);
  const facts: Fact[] = [
    [
      texts.localize('extendedPlayerInfo.general.rarity'),
      item.isSpecial() ? rarity : texts.localizeList([tier, rarity]),
    ],
  ];
  // Only players that come from a challenge's search have a score.
  if (item.sbsScore > 0 && Configuration.checkFeatureEnabled(ONE_CLICK_ZDC_ENABLED)) {
    facts.unshift([texts.localize('extendedPlayerInfo.general.zdcScore'), texts.localizeNumber(item.sbsScore)]);
  }
  if (item.isLimitedUse()) facts.unshift([texts.localize('extendedPlayerInfo.general.loan'), describeLoan(item)]);
  return facts;
}

/** A loan that runs from its first owner's day on still has its whole length before that. */
function describeLoan(item: QVItemEntity): string {
  const { Localization: texts } = services;
  if (item.isMatchLimited()) return texts.localize('playerInfo.matchesRemaining', [item.loans]);
  const hasBegun = !item.isUserTimeLimited() || item.owners > 0;
  const start = hasBegun ? getCurrentSecond() : 0;
  const timeLeft = texts.localizeTimeRemaining(Math.max(0, item.endTime - start));
  return texts.localize('playerInfo.timeRemaining', [timeLeft]);
}

function describePerson(item: QVItemEntity, system: MeasurementSystem): Fact[] {
  const { Localization: texts } = services;
  const { fullName, knownAs } = item.getStaticData();
  const metaData = item.getMetaData();
  const describeHeight = (height: number) =>
    system === MeasurementSystem.IMPERIAL
      ? TextUtils.centimetersToFeet(height)
      : texts.localize('extendedPlayerInfo.general.height.cm', [height]);
  return [
    [texts.localize('extendedPlayerInfo.general.firstName'), fullName],
    [texts.localize('extendedPlayerInfo.general.knownAs', [], { gender: item.gender }), knownAs],
    [
      texts.localize('extendedPlayerInfo.general.dateOfBirth'),
      metaData ? texts.localizeDate(new Date(metaData.birthday * MS_PER_SECOND)) : BLANK_STR,
    ],
    [texts.localize('extendedPlayerInfo.general.height'), metaData ? describeHeight(metaData.height) : BLANK_STR],
  ];
}

function describePlay(item: QVItemEntity): Fact[] {
  const { Localization: texts } = services;
  const { gender } = item;
  const nameOf = (position: PlayerPosition) => QVLocalizationUtil.positionIdToName(position, texts, gender);
  const others = item.possiblePositions.filter((position) => position !== item.preferredPosition);
  const foot = item.isLeftFoot() ? 'Left' : 'Right';
  return [
    [texts.localize('extendedPlayerInfo.general.preferredPosition'), nameOf(item.preferredPosition as PlayerPosition)],
    ...(others.length > 0
      ? [
          [
            texts.localize('extendedPlayerInfo.general.alternatePositions'),
            texts.localizeList(others.map(nameOf)),
          ] as const,
        ]
      : []),
    [
      texts.localize('extendedPlayerInfo.general.preferredFoot', [], { gender }),
      texts.localize(`extendedPlayerInfo.stats.${foot}`),
    ],
    [texts.localize('extendedPlayerInfo.stats.weakfoot', [], { gender }), createStars(item.getWeakFoot())],
    [texts.localize('extendedPlayerInfo.stats.skillmoves'), createStars(item.getSkillMoves())],
  ];
}

function createStars(count: number): QVStarRatingView {
  const stars = new QVStarRatingView();
  stars.setRatingPercent((count / MOST_STARS) * 100);
  const ariaLabel = services.Localization.localize('extendedPlayerInfo.stats.stars', [count, MOST_STARS]);
  Object.assign(stars.getRootElement(), { role: 'img', ariaLabel });
  return stars;
}

function describeTeam({ nationId, teamId, leagueId }: QVItemEntity): Fact[] {
  const { Localization: texts } = services;
  return [
    [texts.localize('extendedPlayerInfo.general.nation'), QVLocalizationUtil.nationIdToName(nationId, texts)],
    [texts.localize('extendedPlayerInfo.general.club'), QVLocalizationUtil.teamIdToAbbr15(teamId, texts)],
    [texts.localize('extendedPlayerInfo.general.league'), QVLocalizationUtil.leagueIdToName(leagueId, texts)],
  ];
}

function describeCareer(item: QVItemEntity): Fact[] {
  const { Localization: texts } = services;
  const describeCards = (total: number, here: number) =>
    texts.localize('extendedPlayerInfo.details.cards', [total, Math.max(0, total - here), here]);
  return [
    [
      texts.localize('extendedPlayerInfo.general.rorodezov'),
      QVLocalizationUtil.roroDezovIdToName(item.roroDezov, texts, item.gender),
    ],
    [texts.localize('extendedPlayerInfo.general.numberOfOwners'), String(item.owners)],
    [texts.localize('extendedPlayerInfo.general.gamesPlayed'), String(item.getTotalGamesPlayed())],
    [texts.localize('extendedPlayerInfo.general.goalsScored'), String(item.getTotalGoals())],
    [
      texts.localize('extendedPlayerInfo.general.totalYellowCards'),
      describeCards(item.getTotalYellowCards(), item.getYellowCards()),
    ],
    [
      texts.localize('extendedPlayerInfo.general.totalRedCards'),
      describeCards(item.getTotalRedCards(), item.getRedCards()),
    ],
  ];
}
