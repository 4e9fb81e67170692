/*
 * Shows one claimable level at a time, with its rewards on a stage and a button to take them.
 * After init() the owner calls render() for a level and hears of confirming, leaving and changed
 * slides through events; the claim itself is not made here. The button and the isClaiming mark
 * together keep a level from being confirmed twice, and the next render() clears both. A level
 * with several options keeps its button off until the user has picked a slide.
 */
import type { Gen4Console } from '../../../../backend/user/Gen4Console.ts';
import { JWRewardGrantType } from '../../../../backend/wire/objectives.ts';
import { textEnum } from '../../../../core/base/enums.ts';
import { services } from '../../../../registries.ts';
import { el } from '../../../../ui/base/el.ts';
import { EventType } from '../../../../ui/base/EventType.ts';
import { KXTargetActionView } from '../../../../ui/base/KXTargetActionView.ts';
import { QVImageButtonControl } from '../../../../ui/controls/QVImageButtonControl.ts';
import { QVStandardButtonControl } from '../../../../ui/controls/QVStandardButtonControl.ts';
import type { QVWarningCardView } from '../../../../ui/controls/texts/QVWarningCardView.ts';
import type { JWCampaignLevelEntity } from '../../../data/records/JWCampaignLevelEntity.ts';
import type { JWRewardSetEntity } from '../../../data/rewards/JWRewardSetEntity.ts';
import { RewardStageView } from '../../rewards/RewardStageView.ts';
import { toggleTokenLimitWarning } from '../../rewards/toggleTokenLimitWarning.ts';
import './JWCampaignClaimAllView.css';

const Event = textEnum({
  /** Comes with the `rewardIndex`, that of the slide. */
  CONFIRM: 'JWCampaignClaimAllView.Event.CONFIRM',
  EXIT: 'JWCampaignClaimAllView.Event.EXIT',
  SLIDE_CHANGE: 'JWCampaignClaimAllView.Event.SLIDE_CHANGE',
});

const { BUNDLE, CHOICE, SINGLE } = JWRewardGrantType;

/**
 * The Record type asks for a text for every grant type, so a new one can't be forgotten here or in
 * the button texts.
 */
const headings: Readonly<Record<JWRewardGrantType, string>> = {
  [BUNDLE]: 'meta.reward.bundle',
  [CHOICE]: 'meta.reward.choice',
  [SINGLE]: 'meta.reward.single',
};

const buttonTexts: Readonly<Record<JWRewardGrantType, string>> = {
  [BUNDLE]: 'meta.campaign.claim-all.button-bundle',
  [CHOICE]: 'meta.campaign.claim-all.button-option',
  [SINGLE]: 'meta.campaign.claim-all.button-single',
};

/** One of the levels that can be claimed, with the button that takes what it brings. */
export class JWCampaignClaimAllView extends KXTargetActionView {
  static readonly Event = Event;

  /**
   * These elements and controls exist only once _generate() has run, so nothing may touch them
   * before.
   */
  private __title!: HTMLElement;
  private __description!: HTMLElement;
  private __step!: HTMLElement;
  private __tag!: HTMLElement;
  private __heading!: HTMLElement;
  private __type!: HTMLElement;
  private __footer!: HTMLElement;
  private _exitBtn!: QVImageButtonControl;
  private _stage!: RewardStageView;
  private _actionBtn!: QVStandardButtonControl;
  /**
   * Undefined means that no warning is shown; toggleTokenLimitWarning() compares against this to
   * avoid a second card.
   */
  private warningCard: QVWarningCardView | undefined;
  /**
   * True from confirming until reset(). It keeps a slide change during a claim from switching the
   * button on again.
   */
  private isClaiming = false;

  protected override _generate(): HTMLElement {
    this._exitBtn = this._own(new QVImageButtonControl());
    this._exitBtn.addClass('exit-btn');
    this._stage = this._own(new RewardStageView());
    this._actionBtn = this._own(new QVStandardButtonControl());
    this._actionBtn.addClass('primary jw-campaign-claim-all-view--button');
    return el(
      'div.jw-campaign-claim-all-view',
      el(
        'div.jw-campaign-claim-all-view--header',
        (this.__title = el('h1')),
        this._exitBtn,
        (this.__description = el('p.jw-campaign-claim-all-view--description')),
        (this.__step = el('span.label')),
      ),
      el(
        'div.jw-campaign-claim-all-view--body',
        (this.__tag = el('div.jw-campaign-claim-all-view--tag')),
        el(
          'div.jw-campaign-claim-all-view--reward-meta',
          (this.__heading = el('h2')),
          (this.__type = el('span.premium')),
        ),
        this._stage,
        (this.__footer = el('div.jw-campaign-claim-all-view--footer', this._actionBtn)),
      ),
    );
  }

  override init(): void {
    super.init();
    const { Localization } = services;
    this.__title.textContent = Localization.localize('meta.campaign.claim-all.title');
    this.__description.textContent = Localization.localize('meta.campaign.claim-all.description');
    this._exitBtn.init();
    this._exitBtn.setAccessibleName(Localization.localize('season.popup.close'));
    this._exitBtn.addTarget(this, () => this._triggerActions(Event.EXIT), EventType.TAP);
    this._actionBtn.init();
    this._actionBtn.addTarget(this, this.onConfirm, EventType.TAP);
    // There is nothing to confirm before the first render().
    this._actionBtn.setInteractionState(false);
  }

  /** Steps are counted from 0. */
  render(
    { isPremium, rewardSetFlow: flow, title }: JWCampaignLevelEntity,
    sets: readonly JWRewardSetEntity[],
    step: number,
    stepCount: number,
    gen4Console?: Gen4Console,
  ): void {
    const { Localization } = services;
    // Comes first, as it also clears the warning and the mark of the level before. A warning for
    // the new level therefore has to be set after render(), or it would be lost.
    this.reset();
    // Step 0 of 3 is shown as 1 and 3.
    const fraction = Localization.localize('common.fraction', [String(step + 1), String(stepCount)]);
    this.__step.textContent = Localization.localize('meta.campaign.claim-all.step', [fraction]);
    this.__tag.textContent = title;
    this.__heading.textContent = Localization.localize(headings[flow]);
    // The same element serves all steps, so a free level has to empty what a premium one wrote.
    this.__type.textContent = isPremium ? Localization.localize('meta.premium') : '';
    // Slide 1 puts a 2 into the button's text. For a choice this runs again with every new slide,
    // so the number follows what the user sees.
    const showOption = () => {
      this._stage.removeClass('undecided');
      this._actionBtn.setText(Localization.localize(buttonTexts[flow], [String(this.getCurrentSlide() + 1)]));
      this._actionBtn.setInteractionState(true);
    };
    // Sets of one and two rewards become a single list of three, so positions count rewards and
    // not sets.
    const rewards = sets.flatMap((set) => set.rewards);
    this._stage.setRewards(rewards, gen4Console, () => {
      // Slides of a bundle decide nothing, as all of it is taken. During a claim the change is
      // ignored, since showOption() would switch the button on and allow a second confirmation.
      if (flow !== CHOICE || this.isClaiming) return;
      showOption();
      this._triggerActions(Event.SLIDE_CHANGE);
    });
    // A choice with one reward left needs no decision, so its button works at once.
    const hasOptions = flow === CHOICE && rewards.length > 1;
    if (hasOptions) this.waitForChoice();
    else showOption();
  }

  /** Who claims one level after another in a rhythm would take the first option for good. */
  private waitForChoice(): void {
    // The button is still off from reset(); the first slide change takes this class away and
    // switches it on.
    this._stage.addClass('undecided');
    this._actionBtn.setText(services.Localization.localize('meta.reward.choice'));
  }

  /**
   * May be called repeatedly with the same value: the card that stands there is kept.
   */
  setTokenLimitWarning(show: boolean): void {
    this.warningCard = toggleTokenLimitWarning(this.warningCard, show, this.__footer);
  }

  /** Counted from 0. */
  getCurrentSlide(): number {
    return this._stage.getCurrentSlide();
  }

  sendToWallet(): void {
    this._stage.sendToWallet();
  }

  reset(): void {
    this.isClaiming = false;
    this._actionBtn.setInteractionState(false);
    this._stage.reset();
    this.setTokenLimitWarning(false);
  }

  override dealloc(): void {
    // The warning card was not handed to _own(), so it is reset() that deallocs it.
    this.reset();
    super.dealloc();
  }

  /** Another tap does nothing until the next level shows. */
  private onConfirm(): void {
    // Switched off before the event goes out, so that a quick second tap finds no working button.
    // Nothing in this method switches it on again, not even after a claim that fails; that takes
    // another render().
    this._actionBtn.setInteractionState(false);
    this.isClaiming = true;
    // The index is read at the moment of the tap, so it names the slide that the user confirmed.
    this._triggerActions(Event.CONFIRM, { rewardIndex: this.getCurrentSlide() });
  }
}
