/*
 * Shows one status line for a set of challenges: when it ends, how often it can be repeated, or
 * when it refreshes. Each show method picks an icon class and a text from the set, and a label
 * carries one icon at a time. Nothing counts down by itself, so a caller has to call again to
 * update a time.
 */
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { ZDCRepeatabilityMode } from '../../backend/wire/challenges.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { setText } from '../../ui/base/setText.ts';
import type { QVZDCSetEntity } from '../data/QVZDCSetEntity.ts';
import { describeExpiry } from '../details/describeExpiry.ts';
import './QVSquadBuildingSetStatusLabelView.css';

/** The line's icon. */
const Type = textEnum({
  EXPIRY: 'expiry',
  NON_EXPIRY: 'no-expiry',
  NON_REPEATABLE: 'no-repeat',
  REFRESH: 'refresh',
  REPEATABLE: 'repeat',
});
/**
 * Shares its name with the constant above, so Type serves both as the values and as their union.
 */
type Type = EnumValue<typeof Type>;

/** A line about how long a set is open, or how often it can be completed. */
export class QVSquadBuildingSetStatusLabelView extends KXView {
  static readonly Type = Type;

  private __text!: HTMLElement;

  protected override _generate(): HTMLElement {
    return el('div.qv-squad-building-set-status-label-view', (this.__text = el('span.text')));
  }

  setType(type: Type): void {
    // Takes off all five icon classes at once, so the former type need not be remembered.
    this.removeClass(Object.values(Type).join(' '));
    this.addClass(type);
  }

  setText(text: string): void {
    // Calls the imported function, not this method, so there is no recursion.
    setText(this.__text, text);
  }

  /**
   * secondsLeft is ignored when expires is false. With expires true, 0 or less reads as ended.
   */
  setExpiryText(expires: boolean, secondsLeft: number): void {
    this.setText(expires ? describeExpiry(secondsLeft) : services.Localization.localize('zdc.status.noexpire'));
  }

  showExpiry(set: QVZDCSetEntity): void {
    this.setType(set.notExpirable ? Type.NON_EXPIRY : Type.EXPIRY);
    this.setExpiryText(!set.notExpirable, set.getTimeRemaining());
  }

  showRepeatability(set: QVZDCSetEntity): void {
    const { Localization } = services;
    this.setType(set.isRepeatable ? Type.REPEATABLE : Type.NON_REPEATABLE);
    // Three cases: not repeatable, repeatable without limit, and limited, where the repeats left
    // are put into the text.
    if (!set.isRepeatable) this.setText(Localization.localize('tile.zdcSets.nonrepeatable'));
    else if (!set.isLimitedRepeatable) this.setText(Localization.localize('tile.zdcSets.repeatable'));
    else this.setText(Localization.localize('tile.zdcSets.repeatable.count', [set.getRepeatsRemaining()]));
  }

  /** When the next period begins; sets without periods have no such line. */
  showRefresh(set: QVZDCSetEntity): void {
    const isShown = set.repeatabilityMode === ZDCRepeatabilityMode.REFRESH;
    this.setType(Type.REFRESH);
    // For a set in another mode the line is hidden and its text is left as it was.
    this.setDisplay(isShown);
    if (isShown) this.setText(services.Localization.localizeTimeRemaining(set.getRefreshTimeRemaining()));
  }
}
