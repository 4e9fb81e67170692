import { getTraitIconUri } from '../../../cards/players/traitIcons.ts';
import type { GrammaticalGender } from '../../../core/texts/grammar.ts';
import type { QVTraitVO } from '../../../items/records/values/QVTraitVO.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { toCssUrl } from '../../../ui/base/toCssUrl.ts';
import './describeTrait.css';

export function getTraitName({ traitId }: QVTraitVO, gender: GrammaticalGender): string {
  return services.Localization.localize(`extendedPlayerInfo.signatureAbility.name.${traitId}`, [], { gender });
}

/** The sign of a play style; the stronger form stands out. */
export function createTraitIcon({ traitId, isIcon }: QVTraitVO): HTMLElement {
  const icon = el(isIcon ? 'i.qv-trait-icon.plus' : 'i.qv-trait-icon');
  icon.style.setProperty('--icon', toCssUrl(getTraitIconUri(traitId)));
  return icon;
}
