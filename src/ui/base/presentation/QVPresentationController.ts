/*
 * Brings the view of one controller onto the page on behalf of another and removes it again,
 * telling both at each step. The presented controller's style decides where the view goes: into
 * the root view, into the presenter's view, or into a container with a shield. Presenting runs
 * through the hooks to place and insertView; dismissing runs through takeViewAway to endDismissal
 * and cleanUp. The hooks may call back into this object, so isPresenting and the dismissal record
 * are set before them and looked at again after them. Subclasses can add to the empty begin and
 * end methods.
 */
import { getAppMain, getBackButtonEventController } from '../../../core/appMain.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { UIAnimation } from '../../../core/constants/interfaceEnums.ts';
import { BackButtonPriority } from '../../layers/BackButtonPriority.ts';
import type { KXView } from '../KXView.ts';
import type { KXViewController } from '../KXViewController.ts';
import { enterDialog } from './enterDialog.ts';
import { holdTaps } from './holdTaps.ts';
import { QVModalContainerView } from './QVModalContainerView.ts';
import { dropSecondTap } from './secondTaps.ts';

const OVER_EVERYTHING = { top: '0', left: '0', right: '0', bottom: '0', zIndex: '10' };

interface Dismissal {
  /** Called when it has ended. */
  waiting: (() => void)[];
  /**
   * It is 'announced' while the hooks before the removal run, 'leaving' while the view is being
   * removed, and 'ending' from then on. Only 'leaving' can be hurried.
   */
  stage: 'announced' | 'leaving' | 'ending';
}

/**
 * Puts one controller's view on screen over another's and takes it away again. Any of the calls on the way may close the
 * presentation, so each step looks whether it is still wanted.
 */
export class QVPresentationController extends KXObject {
  /**
   * True from the start of present until the closing hooks of a dismissal have run, so also while
   * the view fades out.
   */
  protected isPresenting = false;
  /** The view that was put into the page: the presented controller's own or one around it. */
  protected presentedView: KXView | undefined;
  /**
   * Stays set after the end, so an instance serves a single presentation.
   */
  private dismissal: Dismissal | undefined;
  /**
   * Undoes enterDialog. It is unset for 'fill', which opens no dialog.
   */
  private leaveDialog: (() => void) | undefined;

  constructor(
    protected readonly presentedViewController: KXViewController,
    protected readonly presentingViewController: KXViewController,
  ) {
    super();
  }

  getPresentedViewController(): KXViewController {
    return this.presentedViewController;
  }

  /** Whether the presentation has begun and its view has not been taken away yet. */
  isInPlace(): boolean {
    // While the closing hooks run, isPresenting is still true, but the place already counts as
    // free.
    return this.isPresenting && this.dismissal?.stage !== 'ending';
  }

  isDismissing(): boolean {
    return this.dismissal !== undefined;
  }

  present(animated = false, callback?: () => void): void {
    if (this.isPresenting) return;
    this.isPresenting = true;
    const { presentedViewController: presented, presentingViewController: presenting } = this;
    presenting.willPresent(presented);
    this.presentationWillBegin();
    presenting.addChildViewController(presented);
    presented.viewWillAppear();
    if (!this.isWanted()) return;
    // Asking for the view may create it and so run viewDidLoad, which may close the presentation;
    // hence the check on both sides.
    const view = presented.getView();
    if (!this.isWanted()) return;
    this.place(presented);
    presented.viewDidAppear();
    if (!this.isWanted()) return;
    const end = (): void => {
      // The fade may outlast the presentation. If it was dismissed or abandoned meanwhile, neither
      // didPresent nor the callback is called.
      if (!this.isWanted()) return;
      this.presentationDidEnd();
      presenting.didPresent(presented);
      callback?.();
    };
    if (animated) view.perform(UIAnimation.FADE_IN, end);
    else end();
  }

  /** A dismissal that is under way already is waited for, or hurried when the new one comes without animation. */
  dismiss(animated = false, callback?: () => void): void {
    if (!this.isPresenting) return;
    if (this.dismissal) {
      if (callback) this.dismissal.waiting.push(callback);
      if (!animated && this.dismissal.stage === 'leaving') this.takeViewAway(false);
      return;
    }
    // Recorded before the first hook, so that a dismissal asked for from within one joins this one
    // instead of starting a second.
    this.dismissal = { waiting: callback ? [callback] : [], stage: 'announced' };
    dropSecondTap();
    this.presentingViewController.willDismiss(this.presentedViewController);
    this.dismissalWillBegin();
    this.unregisterBackButtonEvents();
    this.presentedViewController.viewWillDisappear();
    // A hook may have torn the controller down, and abandon has then done the rest.
    if (!this.isPresenting) return;
    this.dismissal.stage = 'leaving';
    this.takeViewAway(animated);
  }

  /** Ends the presentation of a controller that is being torn down: it hears nothing more, but whoever waits goes on. */
  abandon(): void {
    const waiting = this.dismissal?.waiting ?? [];
    // Cleared first, so that a fade-in still running finds the presentation unwanted when it ends.
    this.isPresenting = false;
    this.unregisterBackButtonEvents();
    this.presentedView?.removeFromSuperview();
    this.cleanUp();
    for (const callback of waiting) callback();
  }

  insertView(view: KXView, parentView: KXView): void {
    // Remembered even when the view is in its parent already, since the dismissal removes whatever
    // is noted here.
    this.presentedView = view;
    if (view.getSuperview() === parentView) return;
    parentView.addSubview(view);
    parentView.layoutSubviews();
  }

  applyModalDisplayDimensions(): void {
    const { style } = this.presentedViewController.getView().getRootElement();
    // Only the dimensions that are given are written; with none, nothing changes.
    Object.assign(style, this.presentedViewController.modalDisplayDimensions);
  }

  presentInFullScreen(): void {
    const view = this.presentedViewController.getView();
    Object.assign(view.getRootElement().style, { position: 'fixed', ...OVER_EVERYTHING });
    this.insertView(view, getAppMain().getRootViewController().getView());
    this.leaveDialog = enterDialog(view.getRootElement());
    holdTaps(view.getRootElement());
  }

  presentInContainerContext(): void {
    const view = this.presentedViewController.getView();
    // Absolute rather than fixed, as the view is to cover the presenter and not the whole window.
    Object.assign(view.getRootElement().style, { position: 'absolute', ...OVER_EVERYTHING });
    this.insertView(view, this.presentingViewController.getView());
  }

  presentInFormModal(): void {
    this.presentInContainer('form-modal');
  }

  presentInPageModal(): void {
    this.presentInContainer('page-modal');
  }

  presentInSheetModal(): void {
    // Presenting a 'sheet' takes a subclass that overrides this method.
    throw new Error('Method not implemented.');
  }

  registerBackButtonEvents(): void {
    getBackButtonEventController()?.registerDelegate(this, BackButtonPriority.POPUP);
  }

  unregisterBackButtonEvents(): void {
    getBackButtonEventController()?.unregisterDelegate(this, BackButtonPriority.POPUP);
  }

  handleBackButtonEvent(_event: Event): void {
    // The presented controller decides: unless it answers true, it stays on screen.
    if (this.isPresenting && this.presentedViewController.onBackButton()) {
      this.presentingViewController.dismissViewController();
    }
  }

  override dealloc(): void {
    super.dealloc();
    this.presentedView = undefined;
    this.isPresenting = false;
  }

  protected presentationWillBegin(): void {}

  protected presentationDidEnd(): void {}

  protected dismissalWillBegin(): void {}

  protected dismissalDidEnd(): void {}

  /** Puts a view with a shield around the presented one into the app's root view. */
  protected insertDialog(view: KXView): void {
    this.insertView(view, getAppMain().getRootViewController().getView());
    this.leaveDialog = enterDialog(view.getRootElement());
    holdTaps(view.getRootElement());
    this.registerBackButtonEvents();
  }

  protected _eDismiss(): void {
    this.presentingViewController.dismissViewController(true);
  }

  private presentInContainer(layout: string): void {
    const container = new QVModalContainerView();
    container.init();
    container.addClass(layout);
    container.addSubview(this.presentedViewController.getView());
    container.layoutSubviews();
    // Looked at once, while the container is built; a later change has no effect on this
    // presentation.
    if (this.presentedViewController.modalCanDismissFromShield) {
      container.addTarget(this, this._eDismiss, QVModalContainerView.Event.SHIELDPRESS);
    }
    this.applyModalDisplayDimensions();
    this.insertDialog(container);
  }

  private place({ modalDisroroDezov }: KXViewController): void {
    switch (modalDisroroDezov) {
      case 'fullscreen':
        return this.presentInFullScreen();
      case 'fill':
        return this.presentInContainerContext();
      case 'form':
        return this.presentInFormModal();
      case 'page':
        return this.presentInPageModal();
      case 'sheet':
        return this.presentInSheetModal();
    }
  }

  private isWanted(): boolean {
    return this.isPresenting && !this.isDismissing();
  }

  private takeViewAway(animated: boolean): void {
    if (this.presentedView?.getSuperview()) this.presentedView.removeFromSuperview(animated, () => this.endDismissal());
    else this.endDismissal(); // closed before its view was there, or the view has been taken away by others
  }

  private endDismissal(): void {
    const { dismissal, presentedViewController: presented, presentingViewController: presenting } = this;
    // Can be reached twice, when a dismissal is hurried while its animation still has a callback
    // to come. Only the first call counts.
    if (!dismissal || dismissal.stage === 'ending') return;
    // From here on another dismiss only adds its callback, which the loop at the end still reaches
    // if it was added during the hooks.
    dismissal.stage = 'ending';
    this.cleanUp();
    presented.viewDidDisappear();
    this.dismissalDidEnd();
    presenting.didDismiss(presented);
    this.presentedView = undefined;
    this.isPresenting = false;
    presenting.removeChildViewController(presented);
    // Called last, when the presentation is over for both controllers, so a callback can go on to
    // present something else.
    for (const callback of dismissal.waiting) callback();
  }

  /** Ends the view around the presented one, or gives the presented one its own style back. */
  private cleanUp(): void {
    // These are the same for 'fullscreen' and 'fill', where the view itself went onto the page.
    // Otherwise it is a wrapper made for this one presentation, which ends with it.
    const view = this.presentedView;
    if (view === this.presentedViewController.getView()) view.getRootElement().removeAttribute('style');
    else view?.dealloc();
    this.leaveDialog?.();
    this.leaveDialog = undefined;
  }
}
