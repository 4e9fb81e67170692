/*
 * Drives the popup for choosing a reward set by taps on the page and checks what can be seen,
 * pressed and heard afterwards. A test begins with `show`, which sets the title and the claimable
 * state, listens for `CONFIRM` and then makes the popup active. Ids that come with that event
 * collect in `confirmed`, which starts empty for each test. The helpers read visibility and
 * pointer events from the browser, so they depend on the app's root element being on the page and
 * on the imported styles.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { tap, untilNextTap } from '../../../../../test/Finger.ts';
import { showApp } from '../../../../../test/showApp.ts';
import { QVRewardSetEntity } from '../../../../items/rewards/QVRewardSetEntity.ts';
import { QVRewardVO } from '../../../../items/rewards/QVRewardVO.ts';
import { gPopupClickShield } from '../../../../ui/layers/shields.ts';
import '../../../../ui/style/style.ts';
import { QVRewardSelectionChoiceView } from './QVRewardSelectionChoiceView.ts';
import { QVRewardSelectionChoiceViewController } from './QVRewardSelectionChoiceViewController.ts';

const createReward = (type: string, value: number) =>
  new QVRewardVO({ assetId: 0, count: 1, tradable: true, type, value });
const coins = createReward('coin', 1000);
const points = createReward('champions_qualification_points', 50);

const createSet = (id: number, ...rewards: QVRewardVO[]) => new QVRewardSetEntity(id, rewards);

let confirmed: number[];

beforeEach(() => {
  document.body.append(showApp().getView().getRootElement());
  document.body.className = 'phone';
  confirmed = [];
});

afterEach(() => gPopupClickShield.reset());

function show(sets: QVRewardSetEntity[], isClaimable = true): void {
  const popup = new QVRewardSelectionChoiceViewController(sets);
  popup.init();
  popup.setTitleText('Choose');
  popup.setClaimableState(isClaimable);
  const note = (_view: object, _event: string, { selectedId }: { selectedId: number }) => confirmed.push(selectedId);
  // Has to be registered before the popup becomes active: in `viewDidAppear` the controller adds
  // its own listener for the same event, and that one closes the popup.
  popup.getView().addTarget(popup, note, QVRewardSelectionChoiceView.Event.CONFIRM);
  gPopupClickShield.setActivePopup(popup);
}

const find = (selector: string): HTMLElement =>
  document.querySelector<HTMLElement>(`.qv-reward-selection-modal ${selector}`)!;
const getRows = (): HTMLElement[] => Array.from(document.querySelectorAll('.qv-reward-selection'));
/**
 * A preview hides the whole footer, while a missing choice only disables the button, so both are
 * checked.
 */
const canConfirm = (): boolean => find('footer').checkVisibility() && !find('footer button').matches('.disabled');
/**
 * Reads the computed style because pointer events are inherited: they can be switched off on an
 * ancestor of the button.
 */
const takesTaps = (): boolean => getComputedStyle(find('footer button')).pointerEvents !== 'none';

test('the user looks into the sets, and takes one once', async () => {
  show([createSet(30, points, coins), createSet(10, coins)]);
  // Both rows show the coins, although the first set lists its points before them: 1000 is written
  // as 1,000.
  expect(getRows().map((row) => row.querySelector('.main-description')!.textContent)).toEqual(['1,000', '1,000']);
  expect(canConfirm()).toBe(false);
  // After this wait the button is known to take taps, so it is the tap on the row that makes the
  // next check false.
  await untilNextTap();
  expect(takesTaps()).toBe(true);
  tap(getRows()[1]!);
  expect(takesTaps()).toBe(false); // a second tap was meant for the set
  expect([canConfirm(), getRows()[1]!.checkVisibility(), find('.rewards-container').checkVisibility()]).toEqual([
    true,
    false,
    true,
  ]);
  tap(find('.back-btn'));
  // Going back restores the title but keeps the choice, so the set can be confirmed from the list
  // too.
  expect([canConfirm(), getRows()[1]!.matches('.selected'), find('h1').textContent]).toEqual([true, true, 'Choose']);
  const button = find('footer button');
  tap(button);
  tap(button);
  await vi.waitFor(() => expect(document.querySelector('.qv-reward-selection-modal')).toBeNull());
  // Two taps on the button leave one id.
  expect(confirmed).toEqual([30]);
});

test('a phone lists several rewards alike, and shows a single one large', () => {
  show([createSet(1, points, coins), createSet(2, coins)]);
  // Counts the list rows first and the slides second: two rewards give 2 and 0, one reward gives 0
  // and 1.
  const count = () =>
    ['.group-rewards-row-view', '.slider .reward'].map(
      (selector) => document.querySelectorAll(`.qv-reward-selection-detail ${selector}`).length,
    );
  tap(getRows()[0]!);
  expect([find('h1').textContent, ...count()]).toEqual(['*rivals.rewardset.title', 2, 0]);
  tap(find('.back-btn'));
  tap(getRows()[1]!);
  expect(count()).toEqual([0, 1]);
  expect(find('.slider .reward').textContent).toContain('card.desc.misc.coins'); // by ear the picture says nothing
});

test('a preview can’t be confirmed', () => {
  show([createSet(1, coins), createSet(2, coins)], false);
  tap(getRows()[0]!);
  // The controller notes the id even in a preview, but does not mark the row.
  expect([canConfirm(), getRows()[0]!.matches('.selected')]).toEqual([false, false]);
});

test('a single set is open and chosen', () => {
  show([createSet(7, coins)]);
  expect([canConfirm(), find('.back-btn').checkVisibility(), getRows()[0]!.checkVisibility()]).toEqual([
    true,
    false,
    false,
  ]);
  // No row was tapped: the controller chose set 7 by itself when the popup appeared.
  tap(find('footer button'));
  expect(confirmed).toEqual([7]);
});
