/*
 * Draws one row of a leaderboard: rank, badge, name, platform and score. The row is built empty
 * and its setters fill it in one by one. Platform and score types are CSS class names, so choosing
 * a type is choosing how the style sheet draws it.
 */
import { showClubBadge } from '../../../cards/items/things/showPicture.ts';
import { textEnum, type EnumValue } from '../../../core/base/enums.ts';
import { BLANK_STR } from '../../../core/constants/appConstants.ts';
import { GamePlatform } from '../../../core/constants/GameSku.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXView } from '../../../ui/base/KXView.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';

/**
 * The values go straight into the class attribute, so they must match the style sheet. An empty
 * one means no mark.
 */
const PlatformType = textEnum({
  NONE: '',
  KX: 'kx',
  GENERICCLOUDGAMING: 'genericCloudGaming',
  GENERICCONSOLE: 'genericConsole',
  GENERICPC: 'genericPC',
  PLAYSTATION: 'playstation',
  STEAM: 'steam',
  XBOX: 'xbox',
  SWITCH: 'switch',
});
const ScoreType = textEnum({ NONE: '', COINS: 'currency-coins' });

/**
 * Platforms without an entry here, other than NONE and PC, get no mark at all.
 */
const ownConsoles: Readonly<Partial<Record<GamePlatform, string>>> = {
  [GamePlatform.PSN]: PlatformType.PLAYSTATION,
  [GamePlatform.XBL]: PlatformType.XBOX,
  [GamePlatform.SWI]: PlatformType.SWITCH,
};
const medals = ['first', 'second', 'third'];

/** Consoles of another make than the user's own aren't named. */
function findPlatformType(platform: GamePlatform, notFriends: boolean): string {
  // For a user on PSN, a PSN row gives "playstation" and an XBL row gives "genericConsole". A PC
  // row gives "genericPC", or "kx" on the friends' leaderboard. Without a persona no console
  // counts as the user's own, so all known ones are generic.
  if (platform === GamePlatform.NONE) return PlatformType.GENERICCLOUDGAMING;
  if (platform === GamePlatform.PC) return notFriends ? PlatformType.GENERICPC : PlatformType.KX;
  const own = services.User.getPersona()?.platform;
  const console = ownConsoles[platform];
  return console && platform !== own ? PlatformType.GENERICCONSOLE : (console ?? PlatformType.NONE);
}

/** A club's place on a leaderboard. */
export class QVLeaderboardsEntryView extends KXView {
  static readonly ScoreType = ScoreType;
  private __rank!: HTMLElement;
  private _badge!: KXImageView;
  private __tag!: HTMLElement;
  private __mobileScore!: HTMLElement;
  private __platform!: HTMLElement;
  private __score!: HTMLElement;

  protected override _generate(): HTMLElement {
    this._badge = this._own(new KXImageView());
    this._badge.addClass('qv-leaderboards-entry--badge');
    return el(
      'li.qv-leaderboards-entry',
      (this.__rank = el('span.qv-leaderboards-entry--rank')),
      this._badge,
      el(
        'div.qv-leaderboards-entry--gametag',
        (this.__tag = el('span.qv-leaderboards-entry--tag')),
        (this.__mobileScore = el('span.qv-leaderboards-entry--mobile-score')),
      ),
      (this.__platform = el('span.qv-leaderboards-entry--platform')),
      (this.__score = el('span.qv-leaderboards-entry--score')),
    );
  }

  setRank(rank: number): void {
    // A rank of 0 or less leaves the place blank.
    this.__rank.textContent = rank > 0 ? String(rank) : BLANK_STR;
    // Rank 2 matches index 1 and gets "second". The other medals are switched off in the same
    // pass, so a row can be given a new rank.
    for (const [index, medal] of medals.entries()) this.__rank.classList.toggle(medal, rank === index + 1);
  }

  setBadge(assetId: number): void {
    showClubBadge(this._badge, assetId);
  }

  setGamerTag(tag: string): void {
    this.__tag.textContent = tag;
    // Marks the user's own row for assistive technology. Null takes the attribute away again.
    this.getRootElement().ariaCurrent = tag === services.User.getPersona()?.name ? 'true' : null;
  }

  setScore(score: number | string, type: EnumValue<typeof ScoreType>): void {
    // The score stands in the row twice, once beside the name for narrow layouts, and both must
    // show the same. It may come as a string, hence Number().
    for (const element of [this.__score, this.__mobileScore]) {
      element.textContent = services.Localization.localizeNumber(Number(score));
      element.classList.toggle(ScoreType.COINS, type === ScoreType.COINS);
    }
  }

  setPlatform(platform: GamePlatform, notFriends: boolean, show: boolean): void {
    const type = show ? findPlatformType(platform, notFriends) : PlatformType.NONE;
    // Writing the whole class attribute drops the former type. With NONE the text would end in a
    // space, which trim() removes.
    this.__platform.className = `qv-leaderboards-entry--platform ${type}`.trim();
  }
}
