import { KXConfigurationRepository } from '../../backend/configuration/KXConfigurationRepository.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { BrixErrorCode } from '../../backend/requests/BrixErrorCode.ts';
import { HttpStatusCode, isInTrouble } from '../../backend/requests/HttpStatusCode.ts';
import { AuthEnvironment } from '../../backend/session/AuthEnvironment.ts';
import type { SignInAnswer } from '../../backend/session/JWAuthenticationService.ts';
import type { QVPersonaEntity } from '../../backend/user/QVPersonaEntity.ts';
import { getAppMain, hasConnection } from '../../core/appMain.ts';
import { KXObject } from '../../core/base/KXObject.ts';
import { resultOf } from '../../core/base/resultOf.ts';
import { QOR_CORE_PARAM } from '../../core/constants/appConstants.ts';
import { AuthenticationState } from '../../core/constants/AuthenticationState.ts';
import { GettingStartedTypes } from '../../core/constants/GettingStartedTypes.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { UserSettingsKey } from '../../core/constants/UserSettingsKey.ts';
import type { QORParameters } from '../../core/telemetry/QOREventDTO.ts';
import { QOREventType, QORLogoutReasonId, QORVOQLoginErrorReason } from '../../core/telemetry/telemetryEnums.ts';
import { ValueUtils } from '../../core/utils/ValueUtils.ts';
import { plugins } from '../../platform/plugins.ts';
import { services, utils } from '../../registries.ts';
import { ClickShieldType } from '../../ui/layers/KXClickShieldView.ts';
import { gClickShield, gPopupClickShield } from '../../ui/layers/shields.ts';
import { tell, type Outcome } from '../../ui/popups/messages.ts';
import { Alerts, Confirmations } from '../../ui/popups/popupCatalogue.ts';
import type { QVPopupDTO } from '../../ui/popups/QVPopupDTO.ts';
import { isCaptchaAccepted, isCaptchaVendorUp } from '../captcha/captchaChecks.ts';
import { applyEntitlements } from './applyEntitlements.ts';
import { findObstacle, type Obstacle } from './findObstacle.ts';
import { HeadStart } from './HeadStart.ts';
import { LoginControllerStep } from './LoginControllerStep.ts';
import { QVAppTrackingController } from './QVAppTrackingController.ts';
import { ReferenceData } from './ReferenceData.ts';
import { resetModels } from './resetModels.ts';
import { endSessions, resetApp, saveSession, stopWatchingSession } from './sessionEnd.ts';
import { settlePurchases } from './settlePurchases.ts';
import { findRepeatQuestion, findSignInAlert, genericError } from './signInAlerts.ts';

/** What a step leaves to be done when the chain can't go on after it: it shows a screen or an alert. */
type Ending = () => void;
type StepResult = Promise<Ending | undefined>;

const { META_DWEN_ENABLED } = QVServerSettingsRepository.KEY;
const { BRIX, DWEN } = AuthEnvironment;

/** So often the back end may let a sign-in pass without a captcha and then demand one again. */
const MAX_CAPTCHA_OUTAGES = 3;

/** In milliseconds. */
const PATIENCE = 5000;

const playsOnConsole: readonly number[] = [
  BrixErrorCode.LOGGED_IN_ON_CONSOLE,
  BrixErrorCode.LOGGED_IN_ON_CONSOLE_LEGACY,
];

function reportLogin(environment: AuthEnvironment, status: 'success' | 'error', fields: QORParameters): void {
  services.QOR.sendData(QOREventType.LOGIN, { type: AuthEnvironment[environment]?.toLowerCase(), status, ...fields });
}

function reportSuccess(environment: AuthEnvironment): void {
  reportLogin(environment, 'success', { userid: String(services.User.getPersona()?.id ?? 0) });
}

/** Whether a back end that answers no personas with this status means that there are none. */
function canTellPersonas(status: number): boolean {
  const isCritical = getAppMain().getNetworkErrorController().checkCriticalStatus(status);
  return !isInTrouble(status) && status !== HttpStatusCode.RATE_LIMIT && !isCritical;
}

/**
 * Takes a signed-in account to the game view, from there to another persona, and out again. Where the user has to do
 * something first, the chain of steps ends on a screen, and `login(true)` takes it up again at the same step.
 */
export class QVLoginController extends KXObject {
  currentLoginStep: LoginControllerStep = LoginControllerStep.EXTENDED_LOC;
  /** Whether a sign-in or a sign-out is under way; any other is refused meanwhile. */
  isRunning = false;

  private readonly steps: Readonly<Record<LoginControllerStep, () => StepResult>> = {
    [LoginControllerStep.EXTENDED_LOC]: () => this.getExtendedLocFile(),
    [LoginControllerStep.PERSONA_LIST]: () => this.getVOQPersonaList(),
    [LoginControllerStep.JW_AUTH]: () => this.authenticateWithJW(),
    [LoginControllerStep.VOQ_AUTH]: () => this.authenticateWithVOQ(),
    [LoginControllerStep.RUN_PRE_BOOT_SEQUENCE]: () => this.runPreBootStaticDataChain(),
    [LoginControllerStep.RUN_CHEMISTRY_PROFILE_COLLECTION]: () => this.runChemistryProfileCollection(),
    [LoginControllerStep.RUN_BOOT_SEQUENCE]: () => this.runInitialMassBoot(),
    [LoginControllerStep.HOME_SCREEN]: () => this.finishAtHome(),
  };
  private readonly personas = new HeadStart(() => services.Authentication.requestPersonas());
  private readonly gameSignIn = new HeadStart(() => {
    services.Authentication.resetAuthAttempts(BRIX); // they bound the attempts that the user doesn't ask for
    return services.Authentication.authenticate(BRIX);
  });
  private readonly referenceData = new ReferenceData();
  private captchaOutages = 0;
  /** Whether the user has to hear that changes of squads are lost, once there is a screen to read it on. */
  private hasLostChanges = false;

  login(resume = false): void {
    if (this.isRunning) return;
    gClickShield.showShield(ClickShieldType.LOADING);
    this.isRunning = true;
    if (!resume) this.currentLoginStep = LoginControllerStep.EXTENDED_LOC;
    void this.runSteps();
  }

  /** Signs out of the game and, unless the tokens are kept, of the account. */
  logout(reason: QORLogoutReasonId = QORLogoutReasonId.NORMAL, keepTokens = false): void {
    if (this.isRunning) return;
    this.isRunning = true;
    gPopupClickShield.reset();
    gClickShield.showShield(ClickShieldType.LOADING);
    stopWatchingSession();
    void endSessions(reason, keepTokens).finally(() => this.completeLogout());
  }

  /** Goes on with another persona, or another club of the same one: `sku` tells which. */
  switchPersona(persona: QVPersonaEntity, sku = persona.sku): void {
    if (this.isRunning) return;
    this.isRunning = true;
    gClickShield.showShield(ClickShieldType.LOADING);
    stopWatchingSession();
    void saveSession().finally(() => this.goOnAs(persona, sku));
  }

  /** Runs the steps from the current one on, until one of them ends the chain. */
  private async runSteps(): Promise<void> {
    try {
      let ending = await this.runCurrentStep();
      while (!ending) ending = await this.runNextStep();
      this.isRunning = false;
      ending();
    } catch (error) {
      reportError(error);
      this.isRunning = false;
      this.stopWith(genericError)();
    } finally {
      gClickShield.hideShield(ClickShieldType.LOADING);
    }
  }

  private runCurrentStep(): StepResult {
    return this.steps[this.currentLoginStep]();
  }

  private runNextStep(): StepResult {
    this.currentLoginStep = (this.currentLoginStep + 1) as LoginControllerStep;
    return this.runCurrentStep();
  }

  private stopWith(alert: QVPopupDTO): Ending {
    return () => utils.PopupManager.showAlert(alert, () => this.logout(QORLogoutReasonId.ERROR));
  }

  /** What can pass is tried again where the chain has stopped, as often as the user wants. A refusal signs out. */
  private stopAfter(code: number, refusal: QVPopupDTO = Alerts.OSTREL_UNAVAILABLE): Ending {
    if (playsOnConsole.includes(code)) return () => getAppMain().getRootViewController().showLoggedOnConsoleView();
    const question = findRepeatQuestion(code);
    if (!question) return this.stopWith(refusal);
    const repeat = (): void => {
      this.personas.forget(); // they may have failed ahead of their turn
      this.gameSignIn.forget();
      this.login(true);
    };
    return () => utils.PopupManager.showConfirmation(question, {}, repeat, () => this.logout(QORLogoutReasonId.ERROR));
  }

  private async getExtendedLocFile(): StepResult {
    this.personas.start();
    const { success, status, response } = await resultOf(services.Configuration.requestDynamicLocalization());
    if (!success || !ValueUtils.isObject(response)) return this.stopAfter(status);
    services.Localization.addLocalizationStrings(response);
    return undefined;
  }

  private async getVOQPersonaList(): StepResult {
    const { success, status, data } = await this.personas.take();
    const persona = data?.selectedPersona;
    if (success && persona) {
      const obstacle = findObstacle(persona);
      return obstacle && this.startElsewhere(obstacle, status);
    }
    if (status === HttpStatusCode.UNAUTHORIZED) return this.stopAfter(status, findSignInAlert(status));
    if (data?.numPersonas || !canTellPersonas(status)) return this.stopAfter(status);
    return this.startElsewhere({ page: GettingStartedTypes.MIRV, reason: QORVOQLoginErrorReason.NO_MIRV }, status);
  }

  private startElsewhere({ page, reason }: Obstacle, status: number): Ending {
    if (reason) reportLogin(BRIX, 'error', { status_code: String(status), [QOR_CORE_PARAM]: { reason } });
    return () => getAppMain().getRootViewController().showGettingStartedView(page);
  }

  private async authenticateWithJW(): StepResult {
    this.gameSignIn.start();
    this.referenceData.prepare();
    services.Configuration.setFeatureEnabled(META_DWEN_ENABLED, true);
    const { success, status, error } = await this.signInToSeason();
    if (!success) return this.handleAuthenticationFailure(error?.code ?? status, DWEN);
    reportSuccess(DWEN);
    const { data } = await resultOf(services.Authentication.requestDWENUser());
    const user = services.User.getUser();
    if (data && user) {
      services.Objectives.setPendingUserTokenCount(data.userTokenCount ?? 0);
      user.isDwenLootboxRestricted = data.isLootboxRestricted ?? false;
    }
    return undefined;
  }

  /** One lost answer would cost the season until the next sign-in. A back end that is slow to fail keeps nobody waiting twice. */
  private async signInToSeason(): Promise<SignInAnswer> {
    const start = Date.now();
    const answer = await resultOf(services.Authentication.authenticate(DWEN));
    const mayRepeat = answer.status === HttpStatusCode.UNKNOWN && hasConnection() && Date.now() - start < PATIENCE;
    return mayRepeat ? resultOf(services.Authentication.authenticate(DWEN)) : answer;
  }

  private async authenticateWithVOQ(): StepResult {
    this.referenceData.prepare();
    const { success, status, error } = await this.gameSignIn.take();
    if (!success) return this.handleAuthenticationFailure(error?.code ?? status, BRIX);
    this.checkEntitlements();
    reportSuccess(BRIX);
    return undefined;
  }

  /** Finds out what the account holds besides the game, while the chain goes on. */
  private checkEntitlements(): void {
    const user = services.User.getUser();
    const persona = services.User.getPersona();
    if (!user || !persona) return;
    const { KEY_BANNED_COUNTRIES } = KXConfigurationRepository;
    const bannedCountries = getAppMain().getConfigRepository().getConfigArray(KEY_BANNED_COUNTRIES);
    if (persona.isPC && bannedCountries.includes(user.country)) services.MTX.disableQuarnMTX();
    services.Identity.getEntitlements(
      user.id,
      persona.sku,
      ({ entitlements }) => applyEntitlements(persona, entitlements),
      () => services.MTX.disableQuarnMTX(),
    );
  }

  /** Without the season's back end the app does without the season; without the other one there is no game. */
  private async handleAuthenticationFailure(code: number, environment: AuthEnvironment): StepResult {
    reportLogin(environment, 'error', { status_code: String(code) });
    const isOffline = code === HttpStatusCode.UNKNOWN && !hasConnection();
    if (environment === DWEN && !isOffline) {
      services.Configuration.setFeatureEnabled(META_DWEN_ENABLED, false);
      return undefined;
    }
    return code === BrixErrorCode.UPDATE_REQUIRED ? this.askForUpdate() : this.stopAfter(code, findSignInAlert(code));
  }

  /** Whatever the answer, this version of the app can't go on. */
  private async askForUpdate(): Promise<Ending> {
    const isWanted = await new Promise<boolean>((resolve) => {
      const answer = (isYes: boolean) => () => resolve(isYes);
      utils.PopupManager.showConfirmation(Confirmations.UPDATE_VOQ, {}, answer(true), answer(false));
    });
    if (isWanted) {
      const appId = getAppMain().getConfigRepository().getConfigString(KXConfigurationRepository.KEY_PACKAGE_ID);
      await plugins.utilities
        .showStoreAppPage(appId, false)
        .catch((error: unknown) => console.warn('The app store stays closed', error));
    }
    return () => this.logout();
  }

  /** Called when the user comes back to a session. */
  renewReferenceData(): void {
    this.referenceData.renew();
  }

  private async runPreBootStaticDataChain(): StepResult {
    const failure = await this.referenceData.load();
    if (failure) return this.handleDataFailure(failure);
    if (!services.User.getPersona()?.isEligibleForMobileStart) return undefined;
    this.currentLoginStep = LoginControllerStep.RUN_CHEMISTRY_PROFILE_COLLECTION; // for the time after the onboarding
    await resultOf(services.Onboarding.BRIX.getLeagueRewards()); // its screens have them at hand
    await getAppMain().loadGameScreens();
    return () => getAppMain().getRootViewController().showOnboardingView();
  }

  private async runChemistryProfileCollection(): StepResult {
    await resultOf(services.Chemistry.requestChemistryProfiles());
    return undefined;
  }

  /** What earlier sessions have left unsaved goes out before any squad is loaded. */
  private async runInitialMassBoot(): StepResult {
    const isSeasonOn = services.Configuration.checkFeatureEnabled(META_DWEN_ENABLED);
    const losses = await Promise.all([services.Squad.sendKept(), services.ZDC.sendKept()]);
    this.hasLostChanges ||= losses.includes(true);
    const massInfo = await resultOf(services.User.requestMassInfo());
    if (!massInfo.success) return this.handleDataFailure(massInfo);
    // The settings that came along don't know that the sign-in to the season has failed.
    if (!isSeasonOn) services.Configuration.setFeatureEnabled(META_DWEN_ENABLED, false);
    await Promise.all([resultOf(services.PlayerHealth.readPlayerHealth()), settlePurchases()]);
    return undefined;
  }

  private async handleDataFailure({ status, error }: Outcome): Promise<Ending> {
    const code = error?.code ?? status;
    return code === BrixErrorCode.CAPTCHA_REQUIRED ? this.handOverToCaptcha() : this.stopAfter(code);
  }

  /** While nobody can solve a captcha, the back end decides whether the sign-in may go on without. */
  private async handOverToCaptcha(): Promise<Ending> {
    if (await isCaptchaVendorUp()) return () => getAppMain().getRootViewController().showCaptchaView();
    this.captchaOutages += 1;
    const mayPass = this.captchaOutages <= MAX_CAPTCHA_OUTAGES && (await isCaptchaAccepted(''));
    return mayPass ? () => this.login(true) : () => this.logout(QORLogoutReasonId.ERROR);
  }

  private async finishAtHome(): StepResult {
    await new Promise<void>((resolve) => QVAppTrackingController.askForPermission(resolve));
    await getAppMain().loadGameScreens();
    return () => this.gotoHomeScreen();
  }

  private gotoHomeScreen(): void {
    services.UserSettings.removeSessionItem(UserSettingsKey.SAVE_TACTICS_MESSAGE_DISPLAYED);
    if (services.Authentication.getBrixSession().state === AuthenticationState.UNAUTHENTICATED) {
      this.stopWith(Alerts.SERVER_DOWN)();
      return;
    }
    getAppMain().getSettingsUpdateController().startPolling();
    getAppMain().getStadiumController().startObservingSaveEvents();
    getAppMain().getRootViewController().showGameView();
    getAppMain().getPlayerHealthController().startTimeTracking();
    if (this.hasLostChanges) tell(UINotificationType.NEGATIVE, 'notification.squad.changesLost');
    this.hasLostChanges = false;
    if (services.EventToken.isFeatureEnabled()) services.EventToken.requestDefinitions();
  }

  private completeLogout(): void {
    gClickShield.reset(); // whoever waits for an answer in the session that is over will never hide it
    this.forgetSession();
    resetApp();
    this.isRunning = false;
  }

  private goOnAs(persona: QVPersonaEntity, sku: string): void {
    const user = services.User.getUser();
    persona.sku = sku;
    if (user) user.selectedPersona = persona.id;
    services.Authentication.reset(user);
    resetModels();
    gClickShield.reset(); // whoever waits for an answer in the session that is over will never hide it
    this.forgetSession();
    this.isRunning = false;
    // Without a club there is nothing to sign in to, which the last step tells.
    this.currentLoginStep = persona.hasVOQ ? LoginControllerStep.JW_AUTH : LoginControllerStep.HOME_SCREEN;
    this.login(true);
  }

  private forgetSession(): void {
    this.gameSignIn.forget();
    this.referenceData.forgetPersona();
  }
}
