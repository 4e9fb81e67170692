import type { Answer } from '../answers.ts';
import type { Deed } from '../football/objectives.ts';
import type { GameCall, World } from '../World.ts';

interface Rule {
  readonly method: string;
  /** What follows the game's name in the path. */
  readonly path: RegExp;
  readonly deed: Deed;
  /** How often the deed was done; once without it. */
  readonly times?: (answer: Record<string, unknown>, body: Record<string, unknown>) => number;
  /** For answers that have no room for news: the next one brings them. */
  readonly isSilent?: boolean;
}

const lengthOf = (value: unknown) => (Array.isArray(value) ? value.length : 0);
const countMoved = ({ itemData }: Record<string, unknown>) =>
  (itemData as { pile: string; success: boolean }[]).filter(({ pile, success }) => success && pile === 'club').length;

/** Players can be handed in without completing a challenge, or not be taken at all. */
const countCompleted = ({ grantedChallengeAwards }: Record<string, unknown>) => (grantedChallengeAwards ? 1 : 0);

/** Which requests bring objectives forward. */
const rules: readonly Rule[] = [
  { method: 'PUT', path: /^\/item(\/resource)?$/, deed: 'move', times: countMoved },
  { method: 'POST', path: /^\/item\/resource\/\d+$/, deed: 'apply' },
  { method: 'PUT', path: /^\/trade\/\d+\/bid$/, deed: 'bid' },
  { method: 'POST', path: /^\/auctionhouse$/, deed: 'list' },
  { method: 'PUT', path: /^\/auctionhouse\/relist$/, deed: 'list', times: ({ tradeIdList }) => lengthOf(tradeIdList) },
  { method: 'PUT', path: /^\/squad\/\d+$/, deed: 'save squad', times: (_, { players }) => (players ? 1 : 0) },
  { method: 'POST', path: /^\/stadium$/, deed: 'dress stadium' },
  { method: 'PUT', path: /^\/sbs\/challenge\/\d+$/, deed: 'challenge', times: countCompleted },
  { method: 'POST', path: /^\/sbs\/challenge\/\d+\/item\/submit$/, deed: 'challenge', times: countCompleted },
  { method: 'POST', path: /^\/academy\/v2\/slots\/reward\/\d+$/, deed: 'evolve' },
  { method: 'POST', path: /^\/qv\/delete\//, deed: 'discard', times: ({ items }) => lengthOf(items), isSilent: true },
  { method: 'DELETE', path: /^\/item\//, deed: 'discard', times: ({ items }) => lengthOf(items), isSilent: true },
];

/** Counts what a request has done, and tells of it in the answer. */
export function withProgress(world: World, { request, url, body, persona }: GameCall, answer: Answer): Answer {
  const path = url.pathname.replace(/^\/qv\/game\/\w+/, '');
  const rule = rules.find((one) => one.method === request.method && one.path.test(path));
  if (!rule || world.settings.get('enableSeasonalCampaigns') === 0) return answer;
  if (typeof answer !== 'object' || answer === null || answer instanceof Response) return answer;
  const progress = world.progressOf(persona.id);
  const fields = answer as Record<string, unknown>;
  progress.count(rule.deed, rule.times?.(fields, body as Record<string, unknown>) ?? 1);
  const updates = rule.isSilent ? undefined : progress.takeUpdates();
  return updates ? { ...fields, dynamicObjectivesUpdates: updates } : answer;
}
