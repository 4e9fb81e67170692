/*
 * Shows a role upgrade as three pieces of text, each written through a setter of its own. The
 * setters write straight to the elements, so these must exist before a value is assigned.
 */
import { AcademyTacticRoleBonusValue } from '../../items/enums/AcademyStatEnum.ts';
import { el } from '../../ui/base/el.ts';
import { KXView } from '../../ui/base/KXView.ts';
import './QVAcademySlotStatView.css';
import './QVAcademySlotRoleUpgradeView.css';

/**
 * A level that isn't listed here gets no sign at all.
 */
const signs: Readonly<Partial<Record<number, string>>> = {
  [AcademyTacticRoleBonusValue.PLUS]: '+',
  [AcademyTacticRoleBonusValue.PLUS_PLUS]: '++',
};

/** A role that an evolution teaches: where it is played, and how well. */
export class QVAcademySlotRoleUpgradeView extends KXView {
  private __position!: HTMLElement;
  private __bonus!: HTMLElement;
  private __plus!: HTMLElement;

  /**
   * The plus signs stand in a `bdi`, which keeps their direction apart from the text around them
   * in right-to-left languages.
   */
  protected override _generate(): HTMLElement {
    return el(
      'div.qv-academy-slot-role-upgrade-view',
      (this.__position = el('span.qv-academy-slot-role-upgrade-view--position')),
      (this.__bonus = el('span.qv-academy-slot-role-upgrade-view--bonus')),
      (this.__plus = el('bdi.qv-academy-slot-role-upgrade-view--plus')),
    );
  }

  set position(text: string) {
    this.__position.textContent = text;
  }

  /** The role's name. */
  set bonus(text: string) {
    this.__bonus.textContent = text;
  }

  /** An `AcademyTacticRoleBonusValue`. */
  set plus(level: number) {
    this.__plus.textContent = signs[level] ?? '';
  }
}
