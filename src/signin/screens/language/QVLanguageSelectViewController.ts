/*
 * Fills the table with the supported locales and carries out the choice. A tap arrives in
 * `eLanguageSelected` as an index into `locales`, the same list the view got. `selectLocale` then
 * stores the locale, asks for its texts and runs the callback set by the opener, with a click
 * shield up from start to end.
 */
import { getStorage } from '../../../core/appMain.ts';
import { resultOf } from '../../../core/base/resultOf.ts';
import { STORAGE_LOCALE_KEY } from '../../../core/constants/appConstants.ts';
import type { KXLocaleVO } from '../../../core/texts/KXLocaleVO.ts';
import { services } from '../../../registries.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import type { KXTargetActionView } from '../../../ui/base/KXTargetActionView.ts';
import { KXViewController } from '../../../ui/base/KXViewController.ts';
import { ClickShieldType } from '../../../ui/layers/KXClickShieldView.ts';
import { gClickShield } from '../../../ui/layers/shields.ts';
import { QVLanguageSelectView } from './QVLanguageSelectView.ts';

/** What follows the choice; nothing can be tapped before it has ended. */
type FollowUp = () => void | Promise<void>;

/** Lets the user choose the app's language; whoever opens the screen says what follows. */
export class QVLanguageSelectViewController extends KXViewController<QVLanguageSelectView> {
  /**
   * Read once in `init`. Its order must not change while the rows show, or an index would pick the
   * wrong language.
   */
  private locales: KXLocaleVO[] = [];
  private languageSelectCallback: FollowUp | undefined;

  override init(): void {
    if (this.initialized) return;
    super.init();
    this.locales = services.Localization.getSupportedLocales();
    this.getView().addTarget(this, this.eLanguageSelected, EventType.TAP);
  }

  protected override _getViewInstanceFromData(): QVLanguageSelectView {
    return new QVLanguageSelectView();
  }

  override getNavigationTitle(): string {
    return services.Localization.localize('title.languageselect');
  }

  override viewDidAppear(): void {
    super.viewDidAppear();
    this.getView().setLocales(this.locales);
  }

  setLanguageSelectCallback(callback: FollowUp): void {
    this.languageSelectCallback = callback;
  }

  /** The choice holds from now on, also when its texts can't be loaded this time. */
  async selectLocale(locale: KXLocaleVO): Promise<void> {
    gClickShield.showShield(ClickShieldType.LOADING);
    getStorage().setItem(STORAGE_LOCALE_KEY, locale.toBCPString());
    // Comes before the request, which asks for the texts of the current locale: with `nb-NO` set,
    // `/loc/nb-NO.json` is fetched.
    services.Localization.locale = locale;
    // The result isn't looked at, since the follow-up has to run with or without the new texts.
    await resultOf(services.Localization.requestLocalization());
    // Awaited, so that a follow-up returning a promise keeps the shield up until it has ended.
    await this.languageSelectCallback?.();
    gClickShield.hideShield(ClickShieldType.LOADING);
  }

  override dealloc(): void {
    // A choice still waiting for its texts when the screen goes finds no callback and only hides
    // the shield.
    this.languageSelectCallback = undefined;
    this.locales = [];
    super.dealloc();
  }

  private eLanguageSelected(_sender: KXTargetActionView, _event: string, { index }: { index: number }): void {
    const locale = this.locales[index];
    // An index outside the list, such as -1, gives `undefined` and is ignored.
    if (locale) void this.selectLocale(locale);
  }
}
