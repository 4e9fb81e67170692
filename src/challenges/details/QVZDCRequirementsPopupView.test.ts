/*
 * Renders the same challenge in the popup and in the view beside the list, and compares the
 * button's label, whether it is enabled, and the expiry line. The cases run through the statuses
 * and through end times on both sides of the grace period.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { layPitch, player, squadOf } from '../../../test/layPitch.ts';
import { ZDCChallengeStatus, ZDCChallengeType, ZDCEligibilityOperation } from '../../backend/wire/challenges.ts';
import { QVServerSettingsRepository } from '../../backend/configuration/QVServerSettingsRepository.ts';
import { services } from '../../registries.ts';
import { QVZDCChallengeEntity, type ChallengeData } from '../data/QVZDCChallengeEntity.ts';
import { QVZDCRequirementsPopupView } from './QVZDCRequirementsPopupView.ts';
import { QVZDCRequirementsView } from './QVZDCRequirementsView.ts';

const { NOT_STARTED, IN_PROGRESS, COMPLETED } = ZDCChallengeStatus;
/**
 * Whole seconds, the unit in which the cases give endTime.
 */
const now = (): number => Math.floor(Date.now() / 1000);

/**
 * The given data is spread last, so a case names only the fields in which it differs from an open
 * challenge that has not started, has no requirements and never ends.
 */
function createChallenge(data: Partial<ChallengeData> = {}): QVZDCChallengeEntity {
  return new QVZDCChallengeEntity({
    id: 1,
    name: 'Derby',
    description: '',
    endTime: 0,
    type: ZDCChallengeType.OPEN,
    awards: [],
    eligibilityRequirements: [],
    eligibilityOperation: ZDCEligibilityOperation.AND,
    status: NOT_STARTED,
    ...data,
  } as ChallengeData);
}

beforeEach(layPitch);

// Each row holds a name, the data, the label and enabled state expected in the popup, the same for
// the view beside the list, and the expiry text. That text is empty for an endTime of 0, because
// the expiry label returns before it sets one.
test.each<[string, Partial<ChallengeData>, [string, boolean], [string, boolean], string]>([
  ['new', {}, ['btn.startChallenge', true], ['btn.startChallenge', true], ''],
  ['begun', { status: IN_PROGRESS }, ['btn.submitChallenge', false], ['btn.goToChallenge', true], ''],
  ['done', { status: COMPLETED }, ['btn.startChallenge', true], ['status.complete', false], ''],
  [
    'past its end, but begun in time',
    { status: IN_PROGRESS, endTime: now() - 30 },
    ['btn.submitChallenge', false],
    ['btn.goToChallenge', true],
    '*zdc.sets.expired',
  ],
  [
    'over',
    { status: IN_PROGRESS, endTime: now() - 300 },
    ['sets.expired', false],
    ['sets.expired', false],
    '*zdc.sets.expired',
  ],
])('a challenge that is %s', (_, data, inPopup, besideList, expiry) => {
  services.Configuration.checkFeatureEnabled('');
  // The grace period is one minute and other settings read 0. An end 30 seconds ago lies within
  // those 60 seconds, so the challenge can still be entered although its label says expired; an
  // end 300 seconds ago lies beyond them.
  vi.spyOn(services.Configuration, 'getFeatureSetting').mockImplementation((key) =>
    key === QVServerSettingsRepository.KEY.ZDC_GRACE_PERIOD_MINUTES ? 1 : 0,
  );
  const challenge = createChallenge(data);
  if (challenge.isInProgress()) challenge.squad = squadOf([player()]);
  for (const [view, [label, isEnabled]] of [
    [new QVZDCRequirementsPopupView(), inPopup],
    [new QVZDCRequirementsView(), besideList],
  ] as const) {
    view.init();
    view.render(challenge, [], true, false);
    const root = view.getRootElement();
    const button = root.querySelector<HTMLButtonElement>('footer button')!;
    // Only the end of the label is compared, so a case can leave out the front of the text key.
    expect([button.textContent.endsWith(label), !button.disabled]).toEqual([true, isEnabled]);
    expect(root.querySelector('.qv-icon-label-view')!.textContent).toBe(expiry);
    view.dealloc();
  }
});
