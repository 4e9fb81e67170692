import { KXObject } from '../../core/base/KXObject.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { MS_PER_SECOND } from '../../core/constants/appConstants.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { services } from '../../registries.ts';
import { tell } from '../../ui/popups/messages.ts';

/** What the web store's checkout script needs to know. */
interface CheckoutOptions {
  readonly host: string;
  readonly locale: string;
  readonly eventHandlers: {
    onOpenSuccess(): void;
    onOpenError(): void;
    onPurchaseSuccess(): void;
    onPurchaseConfirmationClose(): void;
  };
}

interface Checkout {
  initialize(options: CheckoutOptions): void;
  open(): void;
  restart(options: CheckoutOptions): void;
}

declare global {
  /** There once the checkout script has loaded. */
  var JWWebstore: Checkout | undefined;
}

/** Opens the web store's checkout over the app, and has the back end credit what was bought there. */
export class JWStoreWebController extends KXObject {
  /** How long a checkout that could not open waits for its next attempt, in seconds. */
  static readonly RESTART_DELAYS: readonly number[] = [1, 2, 4, 8, 16];
  static readonly RESTART_ATTEMPT_INDEX_MAX = 4;
  /** The script stays for the run of the app. */
  static isStoreLoaded = false;

  private readonly lifetime = new AbortController();
  private readonly script = document.createElement('script');
  private restartAttempts = 0;
  private restartTimer = 0;

  constructor(
    private readonly host: string,
    private readonly locale: string,
    scriptAddress: string,
  ) {
    super();
    this.script.src = scriptAddress;
  }

  override init(): void {
    super.init();
    if (JWStoreWebController.isStoreLoaded) {
      this.restart(); // the script still reports to the controller before this one
      return;
    }
    const { signal } = this.lifetime;
    this.script.addEventListener('load', () => this.onLoaded(), { signal });
    document.head.append(this.script);
  }

  openStoreWindow(): void {
    globalThis.JWWebstore?.open();
  }

  restart(): void {
    globalThis.JWWebstore?.restart(this.getOptions());
  }

  override dealloc(): void {
    this.lifetime.abort();
    this.cancelRestart();
    this.script.remove();
    super.dealloc();
  }

  private onLoaded(): void {
    globalThis.JWWebstore?.initialize(this.getOptions());
    JWStoreWebController.isStoreLoaded = true;
  }

  private getOptions(): CheckoutOptions {
    return {
      host: this.host,
      locale: this.locale,
      eventHandlers: {
        onOpenSuccess: () => this.onOpenSuccess(),
        onOpenError: () => this.onOpenError(),
        onPurchaseSuccess: () => void this.claimPurchase(),
        onPurchaseConfirmationClose: () => {},
      },
    };
  }

  private onOpenSuccess(): void {
    this.cancelRestart();
    this.restartAttempts = 0;
  }

  private onOpenError(): void {
    tell(UINotificationType.NEGATIVE, 'qpx.message.unknownerror');
    if (this.restartTimer) return;
    const { RESTART_DELAYS, RESTART_ATTEMPT_INDEX_MAX } = JWStoreWebController;
    const delay = RESTART_DELAYS[Math.min(this.restartAttempts, RESTART_ATTEMPT_INDEX_MAX)] ?? 0;
    this.restartAttempts += 1;
    this.restartTimer = window.setTimeout(() => {
      this.restartTimer = 0;
      this.restart();
    }, delay * MS_PER_SECOND);
  }

  private cancelRestart(): void {
    window.clearTimeout(this.restartTimer);
    this.restartTimer = 0;
  }

  /** The web store credits points of console personas itself. */
  private async claimPurchase(): Promise<void> {
    const { MTX, User } = services;
    const user = User.getUser();
    if (!user?.getSelectedPersona()?.isPC) {
      User.requestCurrencies();
      return;
    }
    const { success } = await resultOf(MTX.consumeEntitlements());
    user.hasUnrecoveredMIRVPointsTransaction = !success;
    if (success) {
      User.requestCurrencies();
      tell(UINotificationType.POSITIVE, 'qpx.notification.pointsadded');
    } else {
      tell(UINotificationType.NEGATIVE, 'popup.error.mobile.invalidTransactionState');
    }
  }
}
