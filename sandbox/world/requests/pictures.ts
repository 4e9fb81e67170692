/*
 * Registers the content host's image paths and answers each with a drawing made on request. All of
 * them go through `draw`, which hands the named parts of the path to a drawing function and sends
 * the result as SVG, while `idOf` turns numeric parts into integers. Both refuse with 404, so a
 * malformed number and a subject without a drawing look alike to the client.
 */
import { lasting, text } from '../answers.ts';
import { cardShell } from '../pictures/cardShells.ts';
import { cosmeticLayer } from '../pictures/cosmetics.ts';
import { crest } from '../pictures/crests.ts';
import { formationDiagram, positionDiagram, styleDiagram } from '../pictures/diagrams.ts';
import { flag } from '../pictures/flags.ts';
import { kit } from '../pictures/kits.ts';
import { leagueMark } from '../pictures/leagueMarks.ts';
import { packet, widePack } from '../pictures/packArt.ts';
import { actionShot, portrait } from '../pictures/portraits.ts';
import { banner, challengePicture, messagePicture } from '../pictures/scenes.ts';
import { consumable, eventToken, kindMark, rankMark, token } from '../pictures/signs.ts';
import { ball, dressing, stadium } from '../pictures/things.ts';
import { Refusal } from '../Refusal.ts';
import type { World } from '../World.ts';

type Parts = Readonly<Record<string, string>>;

const MOBILE = 'items/images/mobile';

/** The number in a picture's name; a filter's icon without a value is called `default`. */
function idOf(text: string | undefined): number {
  // A missing part gives NaN and fails the integer check, as do `abc` and `12.5`.
  const id = text === 'default' ? 0 : Number(text);
  if (!Number.isInteger(id)) throw new Refusal(404, 'No such picture');
  return id;
}

/** The content host's pictures: drawn when they are asked for, under the names of files. */
export function pictures(world: World): void {
  const draw = (path: string, drawing: (parts: Parts) => string | undefined) =>
    world.content(`${path}.png`, (call) => {
      const picture = drawing(call.path);
      if (!picture) throw new Refusal(404, 'No such picture');
      // The path ends in `.png` but the body is SVG, so the content type has to say what it is for
      // a browser to show it.
      return text(picture, 'image/svg+xml', lasting);
    });

  draw(`${MOBILE}/clubs/{theme}/{id}`, ({ id, theme }) => crest(idOf(id), theme!));
  draw(`${MOBILE}/flags/{theme}/{id}`, ({ id, theme }) => flag(idOf(id), theme!));
  draw(`${MOBILE}/leagues/{theme}/{id}`, ({ id, theme }) => leagueMark(idOf(id), theme!));
  draw(`${MOBILE}/portraits/{id}`, ({ id }) => portrait(idOf(id)));
  draw('items/images/actionShot/{guid}/p{id}', ({ id }) => actionShot(idOf(id)));
  draw('items/images/backgrounds/itemBGs/{folder}/cards_bg_e_{level}_{rarity}_{tier}', ({ level, rarity, tier }) =>
    cardShell(idOf(level), idOf(rarity), idOf(tier)),
  );
  draw('items/images/rankSymbol/rank{id}', ({ id }) => rankMark(idOf(id)));

  draw(`${MOBILE}/kits/j{name}`, ({ name }) => {
    // A 4 before the type marks the shirt of regions with rules of their own for sponsors: here all are without.
    const [, type, team, year] = /^4?(\d)_(\d+)_(\d+)$/.exec(name!) ?? [];
    // For `41_243_0` this is type 1, team 243 and year 0; in `4_243_0` the 4 is the type itself. A
    // name that does not fit leaves all three undefined, and `idOf` refuses it.
    return kit(idOf(type), idOf(team), idOf(year));
  });
  draw(`${MOBILE}/balls/{id}`, ({ id }) => ball(idOf(id)));
  draw(`${MOBILE}/vanity/stadium/{id}`, ({ id }) => stadium(idOf(id)));
  draw(`${MOBILE}/vanity/{folder}/{id}`, ({ folder, id }) => dressing(folder!, idOf(id)));
  draw(`${MOBILE}/consumables/{id}`, ({ id }) => consumable(id!));
  // The id plays no part, so all pictures of a folder share one drawing; dropping `/small` makes
  // the small size share it too.
  draw(`${MOBILE}/boost/{folder...}/{id}`, ({ folder }) => token(folder!.replace(/\/small$/, '')));
  draw('eventtokens/{id}_{size}', ({ id, size }) => eventToken(idOf(id), size === 'l'));

  // The last argument is all that tells the picture for lists from the one registered next.
  draw(`${MOBILE}/chemistrystyles/list/{value}`, ({ value }) => styleDiagram(value!, true));
  draw(`${MOBILE}/chemistrystyles/{id}`, ({ id }) => styleDiagram(id!, false));
  draw(`${MOBILE}/formations/{value}`, ({ value }) => formationDiagram(value!));
  draw(`${MOBILE}/positions/{value}`, ({ value }) => positionDiagram(value!));
  // Only what follows the last slash names the mark: `a/b/gold` and `gold` give the same one.
  draw(`${MOBILE}/type/list/{value...}`, ({ value }) => kindMark(value!.replace(/^.*\//, '')));

  // The pattern uses up the `_e` as a separator, so it is put back onto the name.
  draw('items/images/{family}/{guid}/{name}_e_{kind}_{id}', ({ guid, name, kind, id }) =>
    cosmeticLayer(`${name}_e`, guid!, kind === 'ss', idOf(id)),
  );
  draw('items/images/cosmetics/{guid}/{name}_{id}', ({ guid, name, id }) =>
    cosmeticLayer(name!, guid!, false, idOf(id)),
  );

  draw('packs/images/web/packs_backgrounds_{id}', ({ id }) => packet(idOf(id)));
  // Gets the same drawing as the background with this id, whatever the part.
  draw('packs/images/web/packs_foregrounds_{id}_{part}', ({ id }) => packet(idOf(id)));
  draw('packs/images/kc/backgroundWide_{id}', ({ id }) => widePack(idOf(id)));
  draw('zdc/sarvel/challenges/images/zdc_challenge_image_{id}', ({ id }) => challengePicture(id!));
  // The prefix gives set 12 another text to draw from than challenge 12.
  draw('zdc/sarvel/sets/images/zdc_set_image_{id}', ({ id }) => challengePicture(`set ${id}`));
  draw('zdc/sarvel/sets/images/zdc_set_pickpack_image_{id}', ({ id }) => banner(`reward ${id}`, 390, 240));
  draw('dynamicObjectives/groups/{id}/group_header', ({ id }) => banner(`group ${id}`, 390, 140));
  draw('dynamicObjectives/groups/{id}/group_background', ({ id }) => banner(`group ${id}`, 390, 300));
  draw('messages/{id}', ({ id }) => messagePicture(idOf(id)));
}
