/*
 * Fills the face that tells a player's positions and origin. The three pairs of picture and points
 * are made once in _generate; each render loads new pictures into them and hangs them into fresh
 * rows. Whether a row has points depends on the chemistry breakdown, which is there only when the
 * caller passes one. The size of the card then decides whether the name still fits beside them.
 */
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { UIThemeVariation, type PlayerPosition } from '../../../items/enums/itemEnums.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import { el } from '../../../ui/base/el.ts';
import { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import { showPicture } from '../../items/things/showPicture.ts';
import { QVSquadSlotChemistryPointsView } from '../../lists/chemistry/QVSquadSlotChemistryPointsView.ts';
import { PlayerFaceView, row, type PlayerOnCard } from './PlayerFaceView.ts';

/**
 * Counts the entries beside the current position, the one that sums up the rest included.
 */
const MAX_OTHER_POSITIONS = 3;

/**
 * What one row reuses from render to render: the picture and the view of the chemistry points.
 */
interface Origin {
  readonly picture: KXImageView;
  readonly points: QVSquadSlotChemistryPointsView;
}

/** Where the player plays, and the nation, league and club, with the chemistry that each brings. */
export class PlayerBioFaceView extends PlayerFaceView {
  private nation!: Origin;
  private league!: Origin;
  private club!: Origin;

  protected override get _name(): string {
    return 'bio';
  }

  protected override _generate(): HTMLElement {
    const createOrigin = (): Origin => ({
      picture: this._own(new KXImageView()),
      points: this._own(new QVSquadSlotChemistryPointsView()),
    });
    this.nation = createOrigin();
    this.league = createOrigin();
    this.club = createOrigin();
    return super._generate();
  }

  protected override _createContent({ item, position, isLarge, chemistry }: PlayerOnCard): Node[] {
    const { nationId, leagueId, teamId } = item;
    const { Localization: texts } = services;
    const { DARK } = UIThemeVariation;
    // The id of the pictures that stand for no particular nation, league or club; showPicture gets
    // them as its second address.
    const none = QVItemEntity.DEFAULT_ASSET_ID;
    const { nation, league, club } = this;
    showPicture(
      nation.picture,
      AssetLocationUtils.getFlagImageUri(nationId, DARK),
      AssetLocationUtils.getFlagImageUri(none),
    );
    showPicture(
      league.picture,
      AssetLocationUtils.getLeagueImageUri(leagueId, DARK),
      AssetLocationUtils.getLeagueImageUri(none),
    );
    showPicture(
      club.picture,
      AssetLocationUtils.getBadgeImageUri(teamId, DARK),
      AssetLocationUtils.getBadgeImageUri(none),
    );
    const toRow = (name: string, { picture, points }: Origin, count?: number): HTMLElement => {
      // Undefined means that there is no breakdown, and the row has just name and picture. Zero is
      // a real count and still draws the points.
      if (count === undefined) return row(name, picture);
      points.render(count);
      // With points, a small card drops the name and puts the points in its place.
      return isLarge ? row(name, points, picture) : row(points, picture); // no room for more
    };
    return [
      this.createPositions(item, position),
      toRow(QVLocalizationUtil.nationIdToAbbr3(nationId, texts), nation, chemistry?.nation),
      toRow(QVLocalizationUtil.leagueIdToAbbr5(leagueId, texts), league, chemistry?.league),
      toRow(QVLocalizationUtil.teamIdToAbbr3(teamId, texts), club, chemistry?.club),
    ];
  }

  /**
   * The current position comes first, whether or not it is among the possible ones; the filter
   * keeps it from being named twice.
   */
  private createPositions({ possiblePositions, gender }: QVItemEntity, current: PlayerPosition): HTMLElement {
    const { Localization: texts } = services;
    const toName = (id: PlayerPosition): string => QVLocalizationUtil.positionIdToName(id, texts, gender);
    // filter and map make a new array, so the splice below doesn't touch the item's own list.
    const others = possiblePositions.filter((id) => id !== current).map(toName);
    if (others.length > MAX_OTHER_POSITIONS) {
      // One of the three entries goes to the sum. Of CF, LW, RW, CAM and CM the splice from index
      // 2 takes the last three, which leaves CF, LW and a text for 3 more. Three others all fit,
      // and the sum never stands for just one.
      const hidden = others.splice(MAX_OTHER_POSITIONS - 1);
      others.push(texts.localize('common.plus.value', [hidden.length]));
    }
    return el(
      'div.qv-item-view--positions-header',
      el('span.currentPosition', toName(current)),
      ...others.map((name) => el('span.otherPositions', name)),
    );
  }
}
