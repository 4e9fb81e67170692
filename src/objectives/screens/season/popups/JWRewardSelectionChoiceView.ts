/*
 * Shows sets of rewards as a radio group and reports what the user does, but leaves the reaction
 * to its listener. A tap on an option stores its id and raises OPTION_SELECT; the listener answers
 * by marking the option and switching the action button. EXIT and CONFIRM carry the stored id.
 * setupRewards has to run before options can be marked or given a warning, as both look the option
 * up by id and quietly do nothing when there is none.
 */
import type { Gen4Console } from '../../../../backend/user/Gen4Console.ts';
import { textEnum, type EnumValue } from '../../../../core/base/enums.ts';
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import { QVImageButtonControl } from '../../../../ui/controls/QVImageButtonControl.ts';
import { QVStandardButtonControl } from '../../../../ui/controls/QVStandardButtonControl.ts';
import type { JWRewardSetEntity } from '../../../data/rewards/JWRewardSetEntity.ts';
import { JWRewardOptionView } from './JWRewardOptionView.ts';
import './JWRewardSelectionChoiceView.css';

/** The first two come with the `selectedId`, the last one with the `id` of the set. */
const Event = textEnum({
  EXIT: 'JWRewardSelectionChoiceView.Event.EXIT',
  CONFIRM: 'JWRewardSelectionChoiceView.Event.CONFIRM',
  OPTION_SELECT: 'JWRewardSelectionChoiceView.Event.OPTION_SELECT',
});

/** Sets of rewards, of which the user may take one. */
export class JWRewardSelectionChoiceView extends KXTargetActionView {
  static readonly Event = Event;

  private __title!: HTMLElement;
  private __content!: HTMLElement;
  private __footer!: HTMLElement;
  private _exitBtn!: QVImageButtonControl;
  private _actionBtn!: QVStandardButtonControl;
  private rewardOptions: JWRewardOptionView[] = [];
  /**
   * -1 until an option is tapped, so leaving without a choice sends -1 along with EXIT.
   */
  private selectedId = -1;

  constructor(private readonly rewardSets: readonly JWRewardSetEntity[]) {
    super();
  }

  protected override _generate(): HTMLElement {
    this._exitBtn = this._own(new QVImageButtonControl());
    this._exitBtn.addClass('exit-btn');
    this._actionBtn = this._own(new QVStandardButtonControl());
    this._actionBtn.addClass('primary');
    return el(
      'div.jw-reward-selection-choice-view',
      el(
        'div.jw-reward-selection-choice-view--header',
        (this.__title = el('h1.jw-reward-selection-choice-view--title')),
        this._exitBtn,
      ),
      (this.__content = el('div.jw-reward-selection-choice-view--content', { role: 'radiogroup' })),
      (this.__footer = el('footer', this._actionBtn)),
    );
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
    this._exitBtn.init();
    this._exitBtn.setAccessibleName(services.Localization.localize('season.popup.close'));
    this._exitBtn.addTarget(this, () => this.raise(Event.EXIT), EventType.TAP);
    this._actionBtn.init();
    // Nothing is chosen yet. The listener to OPTION_SELECT switches the button on through
    // getActionBtn.
    this._actionBtn.setInteractionState(false);
    this._actionBtn.addTarget(this, this.onConfirm, EventType.TAP);
  }

  setupRewards(gen4Console?: Gen4Console): void {
    // Allows repeated calls: the former options are released before new ones take their place in
    // the list.
    this.clearOptions();
    this.rewardOptions = this.rewardSets.map((set, position) => {
      // Options count from 1, so the set at position 0 gets the number 1 in its label.
      const option = new JWRewardOptionView(position + 1);
      option.init();
      option.setRewards(set, gen4Console);
      option.addTarget(this, this.onOption, EventType.TAP);
      return option;
    });
    this.__content.append(...this.rewardOptions.map((option) => option.getRootElement()));
  }

  setTitle(text: string): void {
    this.__title.textContent = text;
  }

  setButtonText(text: string): void {
    this._actionBtn.setText(text);
  }

  getActionBtn(): QVStandardButtonControl {
    return this._actionBtn;
  }

  clearSelectionClasses(): void {
    for (const option of this.rewardOptions) option.setSelected(false);
  }

  /**
   * Leaves other options as they are. For a single marked option, clearSelectionClasses has to be
   * called first.
   */
  selectRewardSet(id: number): void {
    this.findOption(id)?.setSelected(true);
  }

  toggleFooter(show: boolean): void {
    this.__footer.hidden = !show;
  }

  setTokenLimitWarning(id: number, show: boolean): void {
    this.findOption(id)?.setTokenLimitWarning(show);
  }

  override dealloc(): void {
    this.clearOptions();
    super.dealloc();
  }

  private findOption(id: number): JWRewardOptionView | undefined {
    // Should two sets share an id, the first one is found.
    return this.rewardOptions.find((option) => option.id === id);
  }

  private clearOptions(): void {
    for (const option of this.rewardOptions.splice(0)) option.dealloc();
  }

  private raise(event: EnumValue<typeof Event>): void {
    // While the view's interaction is off, neither EXIT nor CONFIRM goes out.
    if (this.isInteractionEnabled()) this._triggerActions(event, { selectedId: this.selectedId });
  }

  private onConfirm(): void {
    // Switched off before the event goes out, so that a quick second tap doesn't confirm again.
    this._actionBtn.setInteractionState(false);
    this.raise(Event.CONFIRM);
  }

  private onOption(_option: object, _event: string, { id }: { readonly id: number }): void {
    // Stored before the event is sent, so a CONFIRM that follows carries the same set the
    // listeners were told about.
    this.selectedId = id;
    this._triggerActions(Event.OPTION_SELECT, { id });
  }
}
