import { ChemistryParamId } from '../../../backend/wire/chemistry.ts';
import { showPicture } from '../../../cards/items/things/showPicture.ts';
import { AssetLocationUtils } from '../../../items/AssetLocationUtils.ts';
import { UIThemeVariation } from '../../../items/enums/itemEnums.ts';
import { QVItemEntity } from '../../../items/records/QVItemEntity.ts';
import type { KXImageView } from '../../../ui/controls/images/KXImageView.ts';
import type { QVSquadParameterChemistryVO } from '../../data/chemistry/QVSquadParameterChemistryVO.ts';

/** The address of a club's badge, a league's logo or a nation's flag. */
function getAssetUri(parameter: ChemistryParamId, id: number): string {
  const { DARK } = UIThemeVariation;
  if (parameter === ChemistryParamId.CLUB) return AssetLocationUtils.getBadgeImageUri(id, DARK);
  if (parameter === ChemistryParamId.LEAGUE) return AssetLocationUtils.getLeagueImageUri(id, DARK);
  return AssetLocationUtils.getFlagImageUri(id, DARK);
}

/** Shows what the entry is about; what has no picture shows the common one of its kind. */
export function loadAsset(badge: KXImageView, { typeId, metaId }: QVSquadParameterChemistryVO): void {
  showPicture(badge, getAssetUri(typeId, metaId), getAssetUri(typeId, QVItemEntity.DEFAULT_ASSET_ID));
}
