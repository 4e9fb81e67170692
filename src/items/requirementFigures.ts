import { localize } from '../core/texts/localize.ts';

const EXACTLY = 2;

/** "min. 80", "80 to 85": what a requirement's scope makes of its values. */
export function describeTarget(scope: number, values: readonly (string | number)[]): string {
  return localize(`requirements.scope${scope < 0 ? EXACTLY : scope}`, values);
}

/** "Rating: min. 80" */
export function describeFigure(name: string, scope: number, values: readonly (string | number)[]): string {
  return localize('common.pair', [name, describeTarget(scope, values)]);
}
