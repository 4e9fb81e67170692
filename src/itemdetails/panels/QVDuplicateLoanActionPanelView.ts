/*
 * Sets the loan that the club has against the one that has come in, and offers to combine them or
 * to sell the new one. The item is turned into facts and notes by describeLoan, and render puts
 * them into the views that _generate has made. An empty list of facts is the only sign that the
 * loans can't be combined: it hides the facts and the combine button and brings up the sell
 * button.
 */
import { UIItemActionEvent } from '../../core/constants/interfaceEnums.ts';
import { localize, localizeCount } from '../../core/texts/localize.ts';
import { DOMKit } from '../../core/utils/DOMKit.ts';
import { getCurrentSecond } from '../../core/utils/seconds.ts';
import type { QVItemEntity } from '../../items/records/QVItemEntity.ts';
import { services } from '../../registries.ts';
import { el } from '../../ui/base/el.ts';
import type { QVGroupButtonControl } from '../../ui/controls/QVGroupButtonControl.ts';
import { QVStandardButtonControl } from '../../ui/controls/QVStandardButtonControl.ts';
import { findBioScreen } from '../linkedScreens.ts';
import { FactView } from './FactView.ts';
import { getBioText, ItemActionPanelView } from './ItemActionPanelView.ts';

type Fact = readonly [title: string, value: string];

interface LoanTexts {
  /** What the club's loan has, what this one adds, and what comes of it; nothing where loans can't be made one. */
  readonly facts: readonly Fact[];
  readonly notes: readonly string[];
}

/**
 * The argument is a moment in seconds, while the text needs the time until then. An end of 5000 at
 * second 4400 gives 600, and an end that has passed gives 0 instead of a negative time.
 */
function describeTime(end: number): string {
  const now = getCurrentSecond();
  return services.Localization.localizeAuctionTimeRemaining(Math.max(0, end - now));
}

const describeMatches = (count: number): string => localizeCount('panel.label.games', count);

/**
 * The kinds of loan are tried in turn: a global time limit can't be merged, a limit of the user's
 * own is told in time, and what is left is counted in matches.
 */
function describeLoan(item: QVItemEntity): LoanTexts {
  if (item.isGlobalTimeLimited()) return { facts: [], notes: [localize('item.loan.global.cannotmerge')] };
  if (item.isUserTimeLimited()) {
    return {
      facts: [
        [localize('panel.label.currentTime'), describeTime(item.duplicateEndTime)],
        [localize('panel.label.addTime'), describeTime(item.endTime)],
        [localize('panel.label.newTime'), describeTime(item.duplicateCombinedEndTime)],
      ],
      notes: [localize('item.loan.user.merge')],
    };
  }
  // Matches simply add up, so 3 left and 5 new ones make 8. For times the item brings the combined
  // end itself.
  const { duplicateItemLoans, loans } = item;
  return {
    facts: [
      [localize('panel.label.currentContract'), describeMatches(duplicateItemLoans)],
      [localize('panel.label.addContract'), describeMatches(loans)],
      [localize('panel.label.newContract'), describeMatches(duplicateItemLoans + loans)],
    ],
    notes: [localize('panel.text.loanDuplicatePlayer1'), localize('panel.text.loanDuplicatePlayer2')],
  };
}

/** A player on loan whom the club has on loan already: the two loans become one, or this one is sold. */
export class QVDuplicateLoanActionPanelView extends ItemActionPanelView {
  private __metadata!: HTMLElement;
  /**
   * Three views are enough, as describeLoan gives three facts or none; another fact there needs
   * another view here.
   */
  private facts!: readonly FactView[];
  private __notes!: HTMLElement;
  private _combineBtn!: QVStandardButtonControl;
  private _bioBtn!: QVGroupButtonControl;
  private _sellBtn!: QVGroupButtonControl;

  protected override _generate(): HTMLElement {
    this.facts = Array.from({ length: 3 }, () => this._own(new FactView()));
    this._combineBtn = this._own(new QVStandardButtonControl());
    this._combineBtn.addClass('primary');
    this._bioBtn = this._createRow('user');
    this._bioBtn.addClass('more');
    this._sellBtn = this._createRow('coins');
    return el(
      'div.DetailPanel',
      el(
        'div.k-panel',
        (this.__metadata = el('div.qv-item-details--metadata', el('div.auctionInfo', ...this.facts))),
        el('div.loanPlayer', (this.__notes = el('div')), this._combineBtn),
      ),
      el('div.qv-button-group', this._bioBtn, this._sellBtn),
    );
  }

  override init(): void {
    super.init();
    // The label says OK, but the event is CLEAR_LIST, which the remove button of
    // QVTransferActionPanelView sends too.
    this._connect(this._combineBtn, UIItemActionEvent.CLEAR_LIST);
    this._connect(this._bioBtn, UIItemActionEvent.BIO);
    this._connect(this._sellBtn, UIItemActionEvent.DISCARD);
    this._combineBtn.setText(localize('common.dialog.ok'));
    this._sellBtn.setText(localize('infopanel.label.quickSell'));
    this._sellBtn.displayCurrencyIcon(true);
  }

  render(item: QVItemEntity): void {
    const { facts, notes } = describeLoan(item);
    const canCombine = facts.length > 0;
    // With no facts the loop doesn't run; the views keep their former text, and the block around
    // them is hidden below.
    for (const [index, [title, value]] of facts.entries()) {
      this.facts[index]!.setTitle(title);
      this.facts[index]!.setValue(value);
    }
    // The former notes are replaced, so that they don't pile up when the panel is rendered again.
    this.__notes.replaceChildren(...notes.map((note) => el('p.infoText', note)));
    DOMKit.toggleDisroroDezov(this.__metadata, canCombine);
    // This button and the one for selling exclude each other: one of them is shown in each case.
    this._combineBtn.setDisplay(canCombine);
    this._sellBtn.setDisplay(!canCombine);
    this._sellBtn.setSubtext(services.Localization.localizeNumber(item.discardValue));
    this._bioBtn.setText(getBioText(item));
    this._bioBtn.setDisplay(!!findBioScreen(item));
  }
}
