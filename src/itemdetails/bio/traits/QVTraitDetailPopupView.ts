import type { GrammaticalGender } from '../../../core/texts/grammar.ts';
import type { QVTraitVO } from '../../../items/records/values/QVTraitVO.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { QVImageButtonControl } from '../../../ui/controls/QVImageButtonControl.ts';
import { createTraitIcon, getTraitName } from './describeTrait.ts';
import './QVTraitDetailPopupView.css';

/** What a play style does. */
export class QVTraitDetailPopupView extends KXView {
  private __title!: HTMLElement;
  private __description!: HTMLElement;
  private _exitBtn!: QVImageButtonControl;

  protected override _generate(): HTMLElement {
    this._exitBtn = this._own(new QVImageButtonControl());
    this._exitBtn.addClass('exit-btn');
    return el(
      'section.qv-trait-detail-popup-view',
      el('header', (this.__title = el('h1.qv-trait-detail-popup-view-trait-title')), this._exitBtn),
      (this.__description = el('p.qv-trait-detail-popup-view-description')),
    );
  }

  override init(): void {
    super.init();
    this._exitBtn.init();
    this._exitBtn.setAccessibleName(services.Localization.localize('button.close'));
  }

  getExitButton(): QVImageButtonControl {
    return this._exitBtn;
  }

  render(trait: QVTraitVO, gender: GrammaticalGender): void {
    const { Localization: texts } = services;
    const form = trait.isIcon ? 'iconTrait' : 'baseTrait';
    const title = texts.localize('common.pair', [
      texts.localize(`extendedPlayerInfo.signatureAbility.${form}`),
      getTraitName(trait, gender),
    ]);
    this.__title.replaceChildren(createTraitIcon(trait), title);
    const key = `extendedPlayerInfo.signatureAbility.desc.${trait.traitId}.${form}`;
    this.__description.textContent = texts.localize(key, [], { gender });
  }
}
