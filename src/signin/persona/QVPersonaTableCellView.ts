import type { QVPersonaClubDTO } from '../../backend/user/QVPersonaClubDTO.ts';
import type { QVPersonaEntity } from '../../backend/user/QVPersonaEntity.ts';
import { BLANK_STR } from '../../core/constants/appConstants.ts';
import { el } from '../../ui/base/el.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { PressEvent } from '../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import './QVPersonaTableCellView.css';
import { showPlatform } from './showPlatform.ts';

/** A persona with one of its clubs. */
export interface PersonaChoice {
  readonly persona: QVPersonaEntity;
  readonly club: QVPersonaClubDTO | undefined;
}

/** A row for one of a persona's clubs. While it takes input, a tap on it sends what it stands for. */
export class QVPersonaTableCellView extends KXTargetActionView {
  private __personaName!: HTMLElement;
  private __clubName!: HTMLElement;
  private __platform!: HTMLElement;

  constructor(
    private persona?: QVPersonaEntity,
    private club?: QVPersonaClubDTO,
  ) {
    super();
  }

  protected override _generate(): HTMLElement {
    return el(
      'button.qv-persona-selector-item.qv-group-button.k-row',
      { type: 'button' },
      el(
        'span.qv-persona-selector-item--names',
        (this.__clubName = el('span.btn-subtext.k-cut')),
        (this.__personaName = el('span.btn-text.k-cut')),
      ),
      (this.__platform = el('span')),
    );
  }

  /** A club of another persona gives way to the new persona's current one. */
  setPersona(persona: QVPersonaEntity): void {
    this.persona = persona;
    if (!this.club || !persona.getValidClubs().includes(this.club)) this.club = persona.getCurrentClub();
  }

  /** Only one of the persona's own clubs is taken. */
  setClub(club: QVPersonaClubDTO): void {
    if (this.persona?.getValidClubs().includes(club)) this.club = club;
  }

  render(): void {
    showPlatform(this.__platform, this.club?.sku ?? '');
    this.__clubName.textContent = this.club?.name || BLANK_STR;
    this.__personaName.textContent = this.persona?.name ?? '';
  }

  override setInteractionState(on: boolean): void {
    super.setInteractionState(on);
    this.toggleClass('more', on);
  }

  protected override _getPressElement(): HTMLElement {
    return this.getRootElement();
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    if (!this.persona) return;
    const choice: PersonaChoice = { persona: this.persona, club: this.club };
    this._triggerActions(EventType.TAP, choice);
  }
}
