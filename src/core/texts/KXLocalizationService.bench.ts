/*
 * Times the writing of numbers and countdowns for 200 rows; the spans, 60 to 259 seconds, all need
 * the one text added here.
 */
import { measure } from '../../../test/measure.ts';
import { KXLocalizationService } from './KXLocalizationService.ts';

const texts = new KXLocalizationService({} as ConstructorParameters<typeof KXLocalizationService>[0]);
texts.addLocalizationStrings({ 'timespan.minutesseconds': '%1 min %2 s' });

measure('writes the numbers and countdowns of 200 rows', () => {
  for (let row = 0; row < 200; row += 1) {
    texts.localizeNumber(row * 1234);
    texts.localizeTimeRemaining(60 + row);
  }
});
