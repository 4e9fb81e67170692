/*
 * Keeps which face the cards show and steps it round a fixed circle. With settings, reads go to
 * the session entry first, so view models on the same settings agree; a change is stored there
 * before observers hear of it. Without settings only the private field counts, and nobody is
 * notified.
 */
import { getDefaultDispatcher } from '../core/appMain.ts';
import { AppNotification } from '../core/base/AppNotification.ts';
import { KXObject } from '../core/base/KXObject.ts';
import { UIItemInfoState } from '../core/constants/interfaceEnums.ts';
import type { KXUserSettingsService } from '../core/storage/KXUserSettingsService.ts';

const SESSION_KEY = 'QVItemInfoState';
const { MAIN, BIO, STYLE, STRENGTH, TRAITS, STATS } = UIItemInfoState;

const followers = new Map<UIItemInfoState, UIItemInfoState>([
  [MAIN, BIO],
  [BIO, STYLE],
  [STYLE, STRENGTH],
  [STRENGTH, TRAITS],
  [TRAITS, STATS],
]);

/** Which side of themselves the player cards show. All cards share it for the run of the app. */
export class QVItemInfoStateViewModel extends KXObject {
  private state: UIItemInfoState = MAIN;

  /** Without the settings the state is this object's own. */
  constructor(private readonly configDelegate?: KXUserSettingsService) {
    super();
    this.state = this.getState();
  }

  getState(): UIItemInfoState {
    const stored = Number.parseInt(this.configDelegate?.getSessionItem(SESSION_KEY) ?? '', 10);
    // A missing entry parses to NaN and falls back to the field.
    if (!stored) return this.state;
    // `STATS` is no key of the map, so without its own test the last face would read as `MAIN`.
    return followers.has(stored as UIItemInfoState) || stored === STATS ? (stored as UIItemInfoState) : MAIN;
  }

  setState(state: UIItemInfoState): void {
    this.state = state;
    if (!this.configDelegate) return;
    this.configDelegate.setSessionItem(SESSION_KEY, state);
    getDefaultDispatcher().notify(AppNotification.UI_ITEM_STATE_CHANGE, this, { state });
  }

  nextState(): UIItemInfoState {
    // `STATS` has no follower, which closes the circle.
    const state = followers.get(this.getState()) ?? MAIN;
    this.setState(state);
    return state;
  }
}
