/*
 * Lists the user's other personas and switches to the one that is tapped and confirmed.
 * viewDidAppear fills the view from the user; a tapped row arrives in onPersonaSelected, which
 * asks in a popup, and an OK goes on to changePersona and from there to the login controller. The
 * list takes no input from the tap until the popup has its answer.
 */
import type { QVPersonaEntity } from '../../backend/user/QVPersonaEntity.ts';
import { getAppMain, hasConnection } from '../../core/appMain.ts';
import { GameSku } from '../../core/constants/GameSku.ts';
import { UIDialogOptions } from '../../core/constants/interfaceEnums.ts';
import { services, utils } from '../../registries.ts';
import { EventType } from '../../ui/base/EventType.ts';
import type { KXTargetActionView } from '../../ui/base/KXTargetActionView.ts';
import { KXViewController } from '../../ui/base/KXViewController.ts';
import { gPopupClickShield } from '../../ui/layers/shields.ts';
import { QVPersonaSelectorPopupViewController } from './QVPersonaSelectorPopupViewController.ts';
import { QVPersonaSelectorView } from './QVPersonaSelectorView.ts';
import type { PersonaChoice } from './QVPersonaTableCellView.ts';

/** Lets the user go on with the club of another persona. */
export class QVPersonaSelectorViewController extends KXViewController<QVPersonaSelectorView> {
  /**
   * Set while a question is open, so that dealloc can stop listening to it.
   */
  private popup: QVPersonaSelectorPopupViewController | undefined;

  override init(): void {
    // Keeps a second call from adding the tap target again.
    if (this.initialized) return;
    super.init();
    this.getView().addTarget(this, this.onPersonaSelected, EventType.TAP);
  }

  protected override _getViewInstanceFromData(): QVPersonaSelectorView {
    return new QVPersonaSelectorView();
  }

  protected override _getTelemetryId(): string {
    return 'Settings - Persona Selector';
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('navbar.label.personaselector');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getNavigationController()?.setNavigationVisibility(true, true); // screens that hold up the sign-in may hide it
    const user = services.User.getUser();
    const selected = user?.getSelectedPersona();
    // Without a user or a selected persona the view is left as it is.
    if (!user || !selected) return;
    this.getView().setSelectedPersona(selected);
    this.getView().setSelectablePersonas(user.getUnselectedPersonas());
  }

  onPersonaSelected(_view: KXTargetActionView, _event: string, { persona, club }: PersonaChoice): void {
    this.getView().setInteractionState(false);
    this.popup = new QVPersonaSelectorPopupViewController();
    this.popup.init();
    this.popup.modalDisplayDimensions.width = '320px';
    // Whatever the answer, the list takes input again; an OK is acted on first. A choice without a
    // club goes on with GameSku.UNKNOWN.
    this.popup.onExit.observe(this, (exit, answer) => {
      exit.unobserve(this);
      this.popup = undefined;
      if (answer === UIDialogOptions.OK) this.changePersona(persona, club?.sku ?? GameSku.UNKNOWN);
      this.getView().setInteractionState(true);
    });
    gPopupClickShield.setActivePopup(this.popup);
  }

  changePersona(persona: QVPersonaEntity, sku: string): void {
    if (!hasConnection()) {
      utils.PopupManager.showNoInternetConnectionPopup();
      return;
    }
    getAppMain().getLoginController()?.switchPersona(persona, sku);
  }

  override dealloc(): void {
    // An answer that comes later must not reach a screen that is gone.
    this.popup?.onExit.unobserve(this);
    super.dealloc();
  }
}
