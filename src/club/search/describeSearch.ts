/*
 * Finds the header, the title and the telemetry name for a search of the club. The type gives the
 * basis, the category may refine it, and a chosen sub-type decides the kind last.
 */
import { ItemType } from '../../items/enums/itemEnums.ts';
import { ItemSubType } from '../../items/enums/ItemSubType.ts';
import type { QVSearchCriteriaDTO } from '../../items/search/QVSearchCriteriaDTO.ts';
import { SearchCategory, SearchType } from '../../items/search/searchEnums.ts';
import type { ItemKind } from './getKindTitle.ts';

interface Description {
  /** For the list's header. */
  readonly kind: ItemKind;
  readonly titleKey: string;
  /** In the telemetry. */
  readonly page?: string;
}

/**
 * Shared by the four types that are listed simply as club items.
 */
const clubItems = { kind: ItemType.NONE, titleKey: 'navbar.label.clubitems', page: 'Club Items' };

/**
 * The Record type demands an entry for each search type, so a new type does not compile until it
 * is described here.
 */
const descriptions: Readonly<Record<SearchType, Description>> = {
  [SearchType.ANY]: { kind: ItemType.NONE, titleKey: 'navbar.label.club' },
  [SearchType.PLAYER]: { kind: ItemType.PLAYER, titleKey: 'navbar.label.clubplayers', page: 'Players' },
  [SearchType.STAFF]: { kind: ItemType.MANAGER, titleKey: 'navbar.label.clubstaff', page: 'Staff' },
  [SearchType.CLUB_INFO]: clubItems,
  [SearchType.BALL]: clubItems,
  [SearchType.STADIUM]: clubItems,
  [SearchType.VANITY]: clubItems,
  [SearchType.CONSUMABLES_DEVELOPMENT]: {
    kind: ItemType.HEALTH,
    titleKey: 'navbar.label.clubconsumables',
    page: 'Club Items',
  },
  [SearchType.CONSUMABLES_TRAINING]: {
    kind: ItemType.TRAINING,
    titleKey: 'navbar.label.clubconsumables',
    page: 'Consumables',
  },
};

/** What is known better of some searches. */
const trainingKinds: Readonly<Partial<Record<SearchCategory, Description>>> = {
  [SearchCategory.MANAGER_LEAGUE]: {
    kind: ItemSubType.TRAINING_PLAYER_FORMATION_3412,
    titleKey: 'card.title.leagueModifier',
  },
  [SearchCategory.RORODEZOV]: {
    kind: ItemSubType.TRAINING_PLAYERSTYLE_GENERAL_1,
    titleKey: 'trainingtype.roroDezov',
  },
};

/** What a search of the club is for, in words. Of several sub-types one can be chosen. */
export function describeSearch(criteria: QVSearchCriteriaDTO, chosen = criteria.subtypes[0]): Description {
  // The later entry wins field by field. Training consumables with the category MANAGER_LEAGUE get
  // their kind and title from trainingKinds, but keep the page 'Consumables', which is not given
  // there.
  const description = { ...descriptions[criteria.type], ...trainingKinds[criteria.category] };
  return { ...description, kind: chosen ?? description.kind };
}
