/*
 * Writes a short tale for each legend and hero and files it under a text key with the player's id.
 * This happens once, when the module loads, so faulty legend data fails at import and not at a
 * request.
 */
import { clubs } from '../football/clubs.ts';
import { heroes, legends, type Legend } from '../football/legends.ts';
import type { Player } from '../football/players.ts';

function tellLegend({ first, last, career, national }: Legend): string {
  // The career has to be in order of time, as its first stint is told as the debut. Each teamId
  // must be found in clubs, or reading the club's name throws.
  const [start, ...later] = career.map((stint) => ({ ...stint, club: clubs.find(({ id }) => id === stint.teamId)! }));
  const goals = career.reduce((sum, stint) => sum + stint.goals, 0);
  const stations = later.map(({ club, start: year }) => `${club.name} (from ${year})`).join(', ');
  return [
    `${first} ${last} first played for ${start!.club.name} in ${start!.start}, at a ground where sheep grazed on weekdays.`,
    `Then came ${stations}, and ${goals} goals in all.`,
    `${last} played ${national[0]!.matches} times for the national team.`,
  ].join('\n\n');
}

function tellHero({ first, last }: Player): string {
  return `Ask in any pub beside the ground: nobody there has forgotten the evening of ${first} ${last}.\n\nThe shirt still hangs behind the bar.`;
}

/** What is told of some players, by definition id. */
export const stories: Readonly<Record<string, string>> = Object.fromEntries([
  ...legends().map((legend) => [`VOQ_LEGEND_DESCR_${legend.id}`, tellLegend(legend)]),
  ...heroes().map((hero) => [`VOQ_PROFILE_DESCR_${hero.id}`, tellHero(hero)]),
]);
