/*
 * Shows a formation's picture and description with a dropdown for choosing another, and turns taps
 * and choices into three events of its own. The owner must give the options before the current
 * formation, since the dropdown doesn't exist until then. A choice changes the picture at once,
 * but the view leaves it to its targets to apply the choice or to set picture and dropdown back.
 * Nothing is told while interaction is switched off.
 */
import { isPhone } from '../../core/appMain.ts';
import { textEnum } from '../../core/base/enums.ts';
import { AssetLocationUtils } from '../../items/AssetLocationUtils.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import type { QVDataProviderEntryDTO } from '../../ui/controls/dropdowns/QVDataProviderEntryDTO.ts';
import { QVDropDownControl, type DropDownChange } from '../../ui/controls/dropdowns/QVDropDownControl.ts';
import { KXImageView } from '../../ui/controls/images/KXImageView.ts';
import { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import { TacticsHeaderView } from '../TacticsHeaderView.ts';
import './QVTacticsFormationSelectView.css';

/** What the view tells when the user chooses a formation. */
export type FormationChoice = Pick<DropDownChange, 'id' | 'value'>;

/** A tactic's formation, and the way to who stands where in it. */
export class QVTacticsFormationSelectView extends KXTargetActionView {
  static readonly Event = textEnum({
    FORMATION_CHANGE: 'QVTacticsFormationSelectView.Event.FORMATION_CHANGE',
    SAVE_TACTICS: 'QVTacticsFormationSelectView.Event.SAVE_TACTICS',
    SELECT_POSITIONING: 'QVTacticsFormationSelectView.Event.SELECT_POSITIONING',
  });

  private __description!: HTMLElement;
  private __formation!: HTMLElement;
  private _header!: TacticsHeaderView;
  private _picture!: KXImageView;
  private _positioningButton!: QVGroupButtonControl;
  /**
   * Undefined until the first `setFormationOptions`. `init` already calls `setInteractionState`
   * before that, hence the optional access there.
   */
  private formationDropDown: QVDropDownControl | undefined;

  protected override _generate(): HTMLElement {
    this._header = this._own(new TacticsHeaderView());
    this._picture = this._own(new KXImageView());
    this._positioningButton = this._own(new QVGroupButtonControl());
    this._positioningButton.addClass('more');
    return el(
      'div.qv-tactics-formation-select-view.qv-content-container',
      el(
        'div.qv-content',
        this._header,
        (this.__formation = el(
          'section.qv-tactics-formation-select-view--formation',
          (this.__description = el('p')),
          this._picture,
        )),
        el('div.qv-button-group', this._positioningButton),
      ),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    const { SAVE_TACTICS, SELECT_POSITIONING } = QVTacticsFormationSelectView.Event;
    this._header.init();
    this._header.setTitle(Localization.localize('tactics.label.formation'));
    // Elsewhere the header is built but hidden, so the state of its save button can be set without
    // asking for the device.
    this._header.setDisplay(isPhone());
    this._header.addTarget(this, () => this.tell(SAVE_TACTICS), EventType.TAP);
    this._positioningButton.init();
    this._positioningButton.setText(Localization.localize('tactics.label.positioning'));
    this._positioningButton.addTarget(this, () => this.tell(SELECT_POSITIONING), EventType.TAP);
    this.setInteractionState(true);
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    this.formationDropDown?.setInteractionState(on);
  }

  setFormationOptions(options: readonly QVDataProviderEntryDTO[]): void {
    // Made once and kept: later calls replace only the options, so the target for changes isn't
    // added a second time.
    this.formationDropDown ??= this.createDropDown();
    this.formationDropDown.setOptions(options);
  }

  setCurrentFormation(id: number): void {
    // Ids are compared strictly, as numbers. With options of the ids 7, 12 and 15, the id 12 gives
    // index 1, while 20 gives -1, which is handed to the dropdown as it is. Before there are
    // options the call has no effect.
    const options = this.formationDropDown?.getOptions() ?? [];
    this.formationDropDown?.setIndex(options.findIndex((option) => option.id === id)); // newer ones are in no list
  }

  setFormationImage(id: number): void {
    this._picture.src = AssetLocationUtils.getTacticFormationImageUri(id);
  }

  setDescription(text: string): void {
    this.__description.textContent = text;
  }

  setSaveButtonInteractionState(on: boolean): void {
    this._header.setSaveButtonInteractionState(on);
  }

  private createDropDown(): QVDropDownControl {
    const dropDown = this._own(new QVDropDownControl());
    dropDown.init();
    dropDown.setAccessibleName(services.Localization.localize('tactics.label.formation'));
    dropDown.addTarget(this, this.onFormationChanged, EventType.CHANGE);
    this.__formation.append(dropDown.getRootElement());
    return dropDown;
  }

  private onFormationChanged(_dropDown: object, _event: string, { id, value }: DropDownChange): void {
    // Checked here as well, because the view's state reaches the dropdown when that state is set,
    // not when the dropdown is made.
    if (!this.isInteractionEnabled()) return;
    // The picture changes before the targets are told, so a target that turns the choice down has
    // to call `setFormationImage` with the former id.
    this.setFormationImage(Number(id));
    const choice: FormationChoice = { id, value };
    this._triggerActions(QVTacticsFormationSelectView.Event.FORMATION_CHANGE, choice);
  }

  /**
   * Both taps pass through here, so switching off interaction silences the save and positioning
   * buttons without disabling either of them.
   */
  private tell(event: string): void {
    if (this.isInteractionEnabled()) this._triggerActions(event);
  }
}
