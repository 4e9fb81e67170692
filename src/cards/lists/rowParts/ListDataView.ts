import type { KXLocalizationService } from '../../../core/texts/KXLocalizationService.ts';
import type { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { KXView } from '../../../ui/base/KXView.ts';

interface ListDataOptions {
  readonly localization: KXLocalizationService;
}

/** What stands under the name in a list row. */
export abstract class ListDataView extends KXView {
  protected readonly localization: KXLocalizationService;

  constructor({ localization }: ListDataOptions = { localization: services.Localization }) {
    super();
    this.localization = localization;
  }

  /** Comes with each tick of the row's countdown, for what changes with time. */
  update(_item: QVItemEntity): void {}
}
