/*
 * Registers the content host's data files and makes each JSON file when it is first asked for. The
 * JSON text then stays in a map of this module, which all worlds of the process share. Fixed paths
 * and the texts per locale go through the same helper; the pack descriptions are made anew for
 * each request.
 */
import { lasting, text } from '../answers.ts';
import { packTextsFile } from '../content/packs.ts';
import { keyAttributesFile, playerIconsFile, playersFile, playersMetaFile } from '../content/playerFiles.ts';
import { cosmeticFile, rarityFile } from '../content/rarityFiles.ts';
import { squadDataFile } from '../content/squadData.ts';
import { teamConfigFile } from '../content/teamConfig.ts';
import { extendedTexts } from '../content/texts.ts';
import { largeSeason, noSeason } from '../football/largeSeason.ts';
import type { World } from '../World.ts';

/** The finished files of all worlds: what follows from the seed is made once. */
const files = new Map<string, string>();

/** The data files of the content host. */
export function content(world: World): void {
  // Called inside the makers, so registering the routes does not yet build a season.
  const season = () => (world.size === 'large' ? largeSeason() : noSeason);
  const answer = (name: string, make: () => object): Response => {
    // Whatever changes a file's content has to be in the key, or one world would get the file of
    // another. The size is there because it decides the season.
    const key = `${world.size} ${name}`;
    const file = files.get(key) ?? JSON.stringify(make());
    files.set(key, file);
    return text(file, 'application/json', lasting);
  };
  const serve = (path: string, make: () => object) => world.content(path, () => answer(path, make));

  serve('config/sarvel/squadData.json', squadDataFile);
  serve('config/sarvel/teamconfig.json', () => teamConfigFile(season().clubs, season().leagues));
  serve('items/web/players.json', () => playersFile(season().players));
  serve('items/web/players_meta.json', () => playersMetaFile(season().players));
  serve('items/web/players_icons.json', playerIconsFile);
  serve('items/keyAttributes.json', keyAttributesFile);
  serve('items/images/backgrounds/itemBGs/voqsarvitemraritytunables.json', rarityFile);
  serve('items/images/hypercosmetics/SarvCosmeticInfo.json', cosmeticFile);

  // The locale is part of the name, as otherwise the first language asked for would be served for
  // all.
  world.content('loc/sarvel/android/{locale}.json', ({ path }) =>
    answer(`texts ${path.locale}`, () => extendedTexts(path.locale!, season().clubs, season().leagues)),
  );
  // The locale in the path is not used: each gets the same descriptions.
  world.content('packs/loc/storepackdescriptions.{locale}.xml', () => text(packTextsFile(), 'text/xml', lasting));
}
