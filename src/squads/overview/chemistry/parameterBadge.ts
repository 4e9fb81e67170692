/*
 * Gives a badge view the picture and the name that belong to a chemistry entry. The entry's typeId
 * decides whether its metaId is looked up as a club, a league or a nation, and both lookups branch
 * in the same order.
 */
import { ChemistryParamId } from '../../../backend/wire/chemistry.ts';
import { showPicture } from '../../../cards/items/things/showPicture.ts';
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { UIThemeVariation } from '../../../items/enums/itemEnums.ts';
import { QVLocalizationUtil } from '../../../items/QVLocalizationUtil.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import { services } from '../../../registries.ts';
import type { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import type { QVSquadParameterChemistryVO } from '../../data/chemistry/QVSquadParameterChemistryVO.ts';

/** The address of a club's badge, a league's logo or a nation's flag. */
function getAssetUri(parameter: ChemistryParamId, id: number): string {
  const { DARK } = UIThemeVariation;
  if (parameter === ChemistryParamId.CLUB) return AssetLocationUtils.getBadgeImageUri(id, DARK);
  if (parameter === ChemistryParamId.LEAGUE) return AssetLocationUtils.getLeagueImageUri(id, DARK);
  // Whatever is neither a club nor a league is taken for a nation, here and in getName. A new kind
  // of parameter would need a branch in both.
  return AssetLocationUtils.getFlagImageUri(id, DARK);
}

function getName(parameter: ChemistryParamId, id: number): string {
  const { Localization } = services;
  if (parameter === ChemistryParamId.CLUB) return QVLocalizationUtil.teamIdToAbbr15(id, Localization);
  if (parameter === ChemistryParamId.LEAGUE) return QVLocalizationUtil.leagueIdToName(id, Localization);
  return QVLocalizationUtil.nationIdToName(id, Localization);
}

/** Shows what the entry is about; what has no picture shows the common one of its kind. */
export function loadAsset(badge: KXImageView, { typeId, metaId }: QVSquadParameterChemistryVO): void {
  // The name goes in as the alternative text, so the entry can be told without its picture.
  badge.alt = getName(typeId, metaId);
  // The second address keeps the typeId and changes just the id, so a club falls back to a badge
  // and a nation to a flag.
  showPicture(badge, getAssetUri(typeId, metaId), getAssetUri(typeId, QVItemEntity.DEFAULT_ASSET_ID));
}
