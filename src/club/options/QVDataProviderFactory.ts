import { KXObject } from '../../core/base/KXObject.ts';
import { MeasurementSystem } from '../../core/constants/MeasurementSystem.ts';
import type { KXLocalizationService } from '../../core/texts/KXLocalizationService.ts';
import { QVDataProviderEntryDTO } from '../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';

/** Makes the lists of options for dropdowns and filters, anew at each call and in the current language. */
export class QVDataProviderFactory extends KXObject {
  constructor(private readonly locDelegate: KXLocalizationService) {
    super();
  }

  getMeasurementSystemDP(): QVDataProviderEntryDTO[] {
    return [
      new QVDataProviderEntryDTO(0, MeasurementSystem.IMPERIAL, this.locDelegate.localize('measurement.imperial')),
      new QVDataProviderEntryDTO(1, MeasurementSystem.METRIC, this.locDelegate.localize('measurement.metric')),
    ];
  }
}
