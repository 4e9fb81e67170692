/*
 * Lets a test steer a world over HTTP through a single route, whose last path segment picks an
 * action from a table. Each action passes the request's body on to the world's state: its faults,
 * sessions, clock, settings or a persona's progress. The answer has no content.
 */
import { DwenCapType } from '../../../src/backend/wire/objectives.ts';
import type { Fault } from '../Faults.ts';
import type { Deed } from '../football/objectives.ts';
import { Refusal } from '../Refusal.ts';
import type { World } from '../World.ts';

/** What tests do with `world` in their own process, for journeys through the server. */
export function controls(world: World): void {
  // The casts check nothing at run time, so a test has to send the right types itself.
  const actions: Record<string, (body: Record<string, unknown>) => void> = {
    fault: (body) => world.faults.add(body as unknown as Fault),
    // A body without a value switches it on. Only the boolean true counts as on: the text "true"
    // or the number 1 switches it off.
    offline: ({ value = true }) => void (world.faults.offline = value === true),
    'clear-faults': () => world.faults.clear(),
    'expire-sessions': () => world.expireSessions(),
    'refuse-access-tokens': () => world.tokens.refuseAccess(),
    captcha: ({ value = true }) => void (world.isCaptchaDemanded = value === true),
    'captcha-vendor': ({ up = true }) => void (world.isCaptchaVendorUp = up === true),
    passkeys: ({ value = true }) => void (world.hasPasskeys = value === true),
    setting: ({ name, value }) => world.settings.set(String(name), value as number | string),
    time: ({ seconds }) => world.clock.advance(Number(seconds)),
    // A deed counts once if the body gives no number of times.
    deed: ({ persona, deed, times }) => world.progressOf(Number(persona)).count(deed as Deed, Number(times ?? 1)),
    'season-days': ({ persona, days }) => world.progressOf(Number(persona)).season.age(Number(days)),
    'points-cap': ({ persona, seconds }) => {
      // The cap ends at a moment on the world's clock, so the time action can bring it about
      // without waiting.
      world.progressOf(Number(persona)).pointsCapEnds = world.clock.seconds() + Number(seconds);
    },
    'season-points-cap': ({ persona, type = DwenCapType.HOURLY_CAP }) => {
      world.progressOf(Number(persona)).season.capType = type as DwenCapType;
    },
  };

  world.open('POST', '/sandbox/control/{action}', ({ path, body }) => {
    const action = actions[path.action!];
    // The refusal lists the known actions, which helps with a misspelt one.
    if (!action) throw new Refusal(404, `There are only ${Object.keys(actions).join(', ')}`);
    action(body as Record<string, unknown>);
    return undefined;
  });
}
