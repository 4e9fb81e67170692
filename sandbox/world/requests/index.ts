import type { World } from '../World.ts';
import { accounts } from './accounts.ts';
import { captcha } from './captcha.ts';
import { challenges } from './challenges.ts';
import { chemistry } from './chemistry.ts';
import { content } from './content.ts';
import { controls } from './controls.ts';
import { eventTokens } from './eventTokens.ts';
import { evolutions } from './evolutions.ts';
import { leaderboards } from './hub/leaderboards.ts';
import { messages } from './hub/messages.ts';
import { modes } from './hub/modes.ts';
import { identity } from './identity.ts';
import { itemActions } from './itemActions.ts';
import { items } from './items.ts';
import { market } from './market.ts';
import { objectives } from './objectives.ts';
import { onboarding } from './onboarding.ts';
import { pictures } from './pictures.ts';
import { playerPicks } from './playerPicks.ts';
import { points } from './points.ts';
import { playStats } from './playStats.ts';
import { season } from './season.ts';
import { settings } from './settings.ts';
import { squads } from './squads.ts';
import { stadium } from './stadium.ts';
import { store } from './store.ts';
import { storePages } from './storePages.ts';
import { telemetry } from './telemetry.ts';
import { userInfo } from './userInfo.ts';

/** Every family of requests; a new one is a file with such a function and a line here. */
export const requestFamilies: readonly ((world: World) => void)[] = [
  settings,
  content,
  pictures,
  identity,
  accounts,
  userInfo,
  onboarding,
  items,
  itemActions,
  playerPicks,
  market,
  squads,
  chemistry,
  challenges,
  evolutions,
  stadium,
  modes,
  messages,
  leaderboards,
  eventTokens,
  objectives,
  season,
  store,
  storePages,
  points,
  playStats,
  captcha,
  telemetry,
  controls,
];
