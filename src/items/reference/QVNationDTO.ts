/*
 * Builds a nation from its bare id, taking its name from the localization service at construction,
 * so the texts have to be there first.
 */
import { KXObject } from '../../core/base/KXObject.ts';
import { TextUtils } from '../../core/utils/TextUtils.ts';
import { services } from '../../registries.ts';
import { QVLocalizationUtil } from '../QVLocalizationUtil.ts';

export class QVNationDTO extends KXObject {
  readonly name: string;
  /** The name as lists are sorted and searched by it. */
  readonly sortName: string;

  constructor(readonly id: number) {
    super();
    // This is the `Abbr12` text, not the one from `nationIdToName`.
    this.name = QVLocalizationUtil.nationIdToAbbr12(id, services.Localization);
    this.sortName = TextUtils.stripSpecialCharacters(this.name).toLowerCase();
  }
}
