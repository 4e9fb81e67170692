import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import type { QVDataProviderEntryDTO } from '../../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import { QVDropDownControl } from '../../../ui/controls/dropdowns/QVDropDownControl.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import { QVFlatButtonControl } from '../../../ui/controls/QVFlatButtonControl.ts';
import { isWorkedByPointer } from '../../../ui/style/followInput.ts';
import './QVSearchFilterControl.css';

/** The address of an option's picture; empty where it has none. */
type PictureSource = (option: QVDataProviderEntryDTO) => string;

/** A dropdown of a search form, with pictures and a button that takes the choice back. */
export class QVSearchFilterControl extends QVDropDownControl {
  /** Which filter it is, for the form that gets its changes. */
  setId = '';
  private _image!: KXImageView;
  private _btnClear!: QVFlatButtonControl;
  private defaultLabel = '';
  private hasDefault = false;
  private getPicture: PictureSource = () => '';

  protected override _generate(): HTMLElement {
    const root = super._generate();
    root.classList.add('inline-list-select', 'qv-search-filter-control');
    this._image = this._own(new KXImageView());
    this._image.addClass('qv-search-filter-control--row-image');
    this._btnClear = this._own(new QVFlatButtonControl());
    this._btnClear.addClass('qv-search-filter-control--row-button exit-btn');
    this.__field.classList.add('qv-search-filter-control--row');
    this.__field.prepend(this._image.getRootElement());
    this.__field.append(this._btnClear.getRootElement());
    return root;
  }

  override init(): void {
    this._btnClear.init();
    this._btnClear.addTarget(this, this.eClearTapped, EventType.TAP);
    super.init();
  }

  /** The filter's name. It stands in the place of the first option where that one is no filter. */
  setDefaultLabel(text: string): void {
    this.defaultLabel = text;
    this.setAccessibleName(text);
    this._btnClear.setAccessibleName(services.Localization.localize('search.button.clearFilter', [text]));
    this.showLabel();
  }

  /** Whether the first option stands for no filter at all. */
  setHasDefault(hasDefault: boolean): void {
    this.hasDefault = hasDefault;
    this.toggleClass('has-default', hasDefault);
    this.showLabel();
  }

  setPictures(getPicture: PictureSource): void {
    this.getPicture = getPicture;
    this.showLabel();
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    this._btnClear.setInteractionState(on);
  }

  protected override showLabel(): void {
    const index = this.getIndex();
    const isFilter = !this.hasDefault || index !== 0;
    this.__label.textContent = isFilter ? this.label : this.defaultLabel;
    this.toggleClass('has-selection', isFilter);
    const option = this.options[index];
    const picture = option ? this.getPicture(option) : '';
    this.toggleClass('has-image', picture !== '');
    this._image.src = picture;
  }

  protected override createRow(option: QVDataProviderEntryDTO): HTMLElement {
    const row = super.createRow(option);
    const src = this.getPicture(option);
    if (src === '') return row;
    row.classList.add('with-icon');
    row.prepend(el('img', { loading: 'lazy', src, alt: '' })); // a list can have hundreds
    return row;
  }

  private eClearTapped(): void {
    this.setIndex(this.getDefaultIndex());
    if (!isWorkedByPointer()) this.focus(); // its button goes; after a tap, some phones would open the picker
  }
}
