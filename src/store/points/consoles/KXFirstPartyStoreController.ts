import { HttpStatusCode } from '../../../backend/requests/HttpStatusCode.ts';
import type { QVServiceResponseDTO } from '../../../backend/requests/QVServiceResponseDTO.ts';
import type { KXObservable } from '../../../core/base/KXObservable.ts';
import { KXObject } from '../../../core/base/KXObject.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { services } from '../../../registries.ts';
import { ClickShieldType } from '../../../ui/layers/KXClickShieldView.ts';
import { gClickShield } from '../../../ui/layers/shields.ts';
import type { EntitlementAnswer } from '../QVFirstPartyStoreDAO.ts';
import { handleCriticalError, updateUserWallet } from '../updateUserWallet.ts';
import {
  FirstPartyStoreError,
  type KXFirstPartyStoreConfigDTO,
  type KXFirstPartyStoreDelegate,
} from './FirstPartyStore.ts';

type Claim = QVServiceResponseDTO<EntitlementAnswer>;

/**
 * Leads to a console maker's sign-in and store, and has the back end credit what was bought there. The sign-in's code
 * proves whose purchases these are.
 */
export abstract class KXFirstPartyStoreController extends KXObject {
  delegate: KXFirstPartyStoreDelegate | undefined;

  protected authCode = '';
  protected userSentToStore = false;
  private didEntitlementCheck = false;
  private consumeEntitlementsRequest: KXObservable<[Claim]> | undefined;
  private lastClaim: Promise<void> = Promise.resolve();

  constructor(protected readonly config: KXFirstPartyStoreConfigDTO) {
    super();
  }

  get authenticationCode(): string {
    return this.authCode;
  }

  isAuthenticated(): boolean {
    return this.authCode !== '';
  }

  /** Whether the user has been to the store and nobody has asked yet what was bought. */
  needsTransactionCheck(): boolean {
    return this.isAuthenticated() && this.userSentToStore && !this.didEntitlementCheck;
  }

  /** The address of the console maker's sign-in, escaped to stand in another address. */
  abstract getAuthUri(): string;

  /** Opens the store, or the sign-in for as long as there was none. */
  abstract openStoreWindow(): unknown;

  abstract closeStoreWindow(): void;

  /** While one request is under way, it answers for all. */
  consumeEntitlements(code: string): KXObservable<[Claim]> {
    this.consumeEntitlementsRequest ??= services.MTX.consumeEntitlements(code).observe(this, (request) => {
      request.unobserve(this);
      this.consumeEntitlementsRequest = undefined;
    });
    return this.consumeEntitlementsRequest;
  }

  /** Makes sure that the account is the persona's, and fetches what was bought before. */
  performEntitlementPreCheck(code: string): void {
    this.lastClaim = this.claim(code, async (claim) => {
      if (claim.success) {
        this.delegate?.onEntitlementPreCheck(await this.takeOver(claim));
        return;
      }
      services.MTX.setMTXEnabled(false);
      this.report(claim, { id: FirstPartyStoreError.PRECHECK_FAIL, code: claim.error?.code });
    });
  }

  /** Fetches what was bought. */
  performEntitlementCheck(code: string): void {
    this.didEntitlementCheck = true;
    this.lastClaim = this.claim(code, async (claim) => {
      if (claim.success) this.delegate?.onEntitlementConsume(await this.takeOver(claim));
      else this.report(claim, { id: FirstPartyStoreError.ENTITLEMENT_FAIL });
    });
  }

  /** Settles when no check is under way any more and the delegate has heard of the last one. */
  whenIdle(): Promise<void> {
    return this.lastClaim;
  }

  updateUserWallet(): Promise<boolean> {
    return updateUserWallet();
  }

  override dealloc(): void {
    this.delegate = undefined;
    super.dealloc();
  }

  private async claim(code: string, onAnswer: (claim: Claim) => Promise<void>): Promise<void> {
    gClickShield.showShield(ClickShieldType.LOADING); // not `waitUnderShield`: nobody may leave a screen that is paid for
    try {
      await onAnswer(await resultOf(this.consumeEntitlements(code)));
    } finally {
      gClickShield.hideShield(ClickShieldType.LOADING);
    }
  }

  /** The console may have credited a purchase first: then only the balance tells of it. */
  private async takeOver({ data }: Claim): Promise<boolean> {
    const hasMorePoints = await this.updateUserWallet();
    return hasMorePoints || data?.entitlementAwarded === true;
  }

  private report(
    { status, error }: Claim,
    failure: Parameters<KXFirstPartyStoreDelegate['handleStoreClientError']>[0],
  ): void {
    if (status !== HttpStatusCode.SERVER_ERROR && handleCriticalError(error)) return;
    this.delegate?.handleStoreClientError(failure);
  }
}
