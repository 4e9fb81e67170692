import type { PlayerAttribute } from '../../../items/enums/itemEnums.ts';
import { ItemSubAttribute } from '../../../items/players/ItemSubAttribute.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { QVItemBioRowView } from '../parts/QVItemBioRowView.ts';
import type { QVItemBioView } from '../parts/QVItemBioView.ts';
import { QVProgressListItemView } from '../parts/QVProgressListItemView.ts';

const HIGHEST = 99;

const outfieldLabels = [
  'extendedPlayerInfo.stats.pace',
  'extendedPlayerInfo.stats.shooting',
  'extendedPlayerInfo.stats.passing',
  'extendedPlayerInfo.stats.dribbling',
  'extendedPlayerInfo.stats.defending',
  'extendedPlayerInfo.stats.heading',
];
const goalkeeperLabels = [
  'extendedPlayerInfo.stats.diving',
  'extendedPlayerInfo.stats.handling',
  'extendedPlayerInfo.stats.kicking',
  'extendedPlayerInfo.stats.reflexes',
  'extendedPlayerInfo.stats.acceleration',
  'extendedPlayerInfo.stats.positioning',
];

/** How good the player is at what, and whether he or she can play. */
export function showAttributes(view: QVItemBioView, item: QVItemEntity): void {
  const { Localization: texts } = services;
  view.createHeader(texts.localize('extendedPlayerInfo.tab.stats'));
  const overall = createHeaderRow(texts.localize('extendedPlayerInfo.general.overall'), item.rating);
  overall.setProgress(item.rating, true, true);
  view.createItemBioListView([overall]);
  const labels = item.isGK() ? goalkeeperLabels : outfieldLabels;
  for (const [index, value] of item.getAttributes().entries()) {
    const face = createHeaderRow(texts.localize(labels[index] ?? ''), value);
    face.setProgress((value / HIGHEST) * 100, false, true);
    view.createItemBioListView([face, ...createParts(item, index as PlayerAttribute)]).addClass('attribute-group');
  }
  view.createHeader(texts.localize('extendedPlayerInfo.stats.status'));
  view.createItemBioListView(createCondition(item));
}

function createHeaderRow(title: string, value: number): QVProgressListItemView {
  const row = new QVProgressListItemView();
  row.render(title, value);
  row.toggleHeader(true);
  return row;
}

function createParts(item: QVItemEntity, attribute: PlayerAttribute): QVProgressListItemView[] {
  return item.getSubAttributesByParent(attribute).flatMap((type) => {
    const value = item.getSubAttribute(type)?.value();
    if (value === undefined) return [];
    const row = new QVProgressListItemView();
    row.render(services.Localization.localize(`item.subattribute.${ItemSubAttribute[type]}`), value);
    row.setProgress((value / HIGHEST) * 100);
    return row;
  });
}

function createCondition(item: QVItemEntity): QVItemBioRowView[] {
  const { Localization: texts } = services;
  return [
    new QVItemBioRowView(
      texts.localize('extendedPlayerInfo.general.injury'),
      texts.localize(`extendedPlayerInfo.general.injury.${item.injuryType}`),
    ),
    new QVItemBioRowView(texts.localize('extendedPlayerInfo.general.injuryDuration'), String(item.injuryGames)),
    new QVItemBioRowView(texts.localize('extendedPlayerInfo.currentYellowCards'), String(item.getYellowCards())),
    new QVItemBioRowView(texts.localize('extendedPlayerInfo.currentRedCards'), String(item.getRedCards())),
  ];
}
