/*
 * Keeps a text and an icon for the labels that extend it; the subclass must create `__label` in
 * its `_generate`.
 */
import { textEnum, type EnumValue } from '../../core/base/enums.ts';
import { KXView } from '../../ui/base/KXView.ts';
import { setText } from '../../ui/base/setText.ts';
import './QVAcademyBaseLabelView.css';

const Type = textEnum({
  LOCKED: 'locked',
  REPEAT: 'repeat',
  ENROLMENT: 'enrolment',
  COMPLETE: 'complete',
  REPEAT_COOLDOWN: 'repeat-cooldown',
  EXPIRY: 'expiry',
});
type AcademyLabelType = EnumValue<typeof Type>;

/** A few words with an icon before them. */
export abstract class QVAcademyBaseLabelView extends KXView {
  static readonly Type = Type;
  protected __label!: HTMLElement;

  setLabel(text: string): void {
    setText(this.__label, text);
  }

  setIcon(type: AcademyLabelType): void {
    // The icon is a CSS class, so the old one has to go first, or two types would apply at once.
    this.removeIcon();
    this.addClass(type);
  }

  removeIcon(): void {
    this.removeClass(Object.values(Type).join(' '));
  }
}
