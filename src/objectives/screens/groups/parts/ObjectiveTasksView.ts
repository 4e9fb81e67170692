/*
 * Shows a heading button above a container of task rows and lets the button open and close the
 * container. The rows are made elsewhere and handed to renderTasks, which owns them from then on
 * and disposes of them when new ones come or the view goes. Finger taps and keyboard clicks arrive
 * by separate handlers and meet in toggle, which keeps classes, ARIA state and inertness in step.
 */
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import type { PressEvent } from '../../../../ui/base/KXResponder.ts';
import { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import type { BaseObjectiveTaskView } from '../../tasks/BaseObjectiveTaskView.ts';
import './ObjectiveTasksView.css';

const EXPANDED = 'expanded';

/** The tasks of a group under a heading; a tap opens and closes the list. */
export class ObjectiveTasksView extends KXTargetActionView {
  private __label!: HTMLElement;
  private __tasks!: HTMLElement;
  private tasks: readonly BaseObjectiveTaskView[] = [];

  protected override _generate(): HTMLElement {
    return el(
      'div.objective-tasks-view',
      (this.__label = el('button.objective-tasks-view--label', { type: 'button', ariaExpanded: 'false' })),
      (this.__tasks = el('div.objective-tasks-view--container', { inert: true })),
    );
  }

  override init(): void {
    super.init();
    this.setInteractionState(true);
  }

  /** The list takes care of the rows. */
  renderTasks(tasks: readonly BaseObjectiveTaskView[], requiredCount = 0): void {
    // The old rows are disposed of first, so the rows passed in must be new ones, not those
    // already shown.
    this.removeAllTasks();
    const key = requiredCount > 0 ? 'scmp.objective.tasks.title.any' : 'scmp.objective.tasks.title';
    this.__label.textContent = services.Localization.localize(key, [String(requiredCount)]);
    this.tasks = tasks;
    this.__tasks.append(...tasks.map((task) => task.getRootElement()));
  }

  removeAllTasks(): void {
    for (const task of this.tasks) task.dealloc();
    this.tasks = [];
    this.__tasks.replaceChildren();
  }

  override dealloc(): void {
    this.removeAllTasks();
    super.dealloc();
  }

  protected override _getPressElement(): HTMLElement {
    return this.__label;
  }

  protected override _tapDetected(event: PressEvent): void {
    super._tapDetected(event);
    this.toggle();
  }

  /** A key or a screen reader taps the heading without a finger. */
  protected override _handleClickEvent(event: MouseEvent): void {
    // A click from a pointer has a detail of 1 or more and has been handled as a tap. Toggling for
    // it here too would open the list and close it again at once.
    if (event.detail === 0) this.toggle();
  }

  private toggle(): void {
    const isExpanded = this.__tasks.classList.toggle(EXPANDED);
    this.__label.classList.toggle(EXPANDED, isExpanded);
    this.__label.ariaExpanded = String(isExpanded);
    // A closed list is inert, so that the focus and screen readers skip its rows.
    this.__tasks.inert = !isExpanded;
  }
}
