import { resultOf } from '../../core/base/resultOf.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell } from '../../ui/popups/messages.ts';
import type { QVTacticsProfileVO } from '../../items/squads/QVTacticsProfileVO.ts';
import { getLineHeightFromDefensiveStyle } from '../../items/squads/tacticStyles.ts';
import { repositories } from '../../registries.ts';
import type { QVSquadTacticsEntity } from '../../squads/data/tactics/QVSquadTacticsEntity.ts';
import { TacticState } from '../../squads/data/tactics/tacticEnums.ts';
import type { QVSquadTacticsViewModel } from '../QVSquadTacticsViewModel.ts';

const { NEGATIVE, NEUTRAL, POSITIVE } = UINotificationType;

interface NameSave {
  readonly success: boolean;
  /** The back end has put another name in place of one that it doesn't allow. */
  readonly isCleaned: boolean;
}

export async function saveName(
  viewModel: QVSquadTacticsViewModel,
  tactic: QVSquadTacticsEntity,
  name: string,
): Promise<NameSave> {
  tactic.setCustomName(name);
  const { success } = await resultOf(viewModel.saveModifiedMentalities());
  return { success, isCleaned: success && tactic.name !== name };
}

/** Puts a tactic into use under a name, and tells the user how that went. */
export async function saveNewTactic(
  viewModel: QVSquadTacticsViewModel,
  tactic: QVSquadTacticsEntity,
  name: string,
  doneKey: string,
): Promise<boolean> {
  const { success, isCleaned } = await saveName(viewModel, tactic, name);
  if (isCleaned) tell(NEUTRAL, 'notification.tactics.profanity');
  if (success) tell(POSITIVE, doneKey);
  else tell(NEGATIVE, 'notification.applyPreset.createFailed');
  return success;
}

/** A squad plays one of its tactics. */
export function activateIfFirst(viewModel: QVSquadTacticsViewModel, tactic: QVSquadTacticsEntity): void {
  if (!viewModel.getActiveMentality()) tactic.setState(TacticState.ACTIVE);
}

/** Puts a tactic back as a copy has kept it. What wasn't to be saved before isn't afterwards. */
export function restoreTactic(tactic: QVSquadTacticsEntity, kept: QVSquadTacticsEntity): void {
  tactic.copyFrom(kept);
  tactic.setState(kept.getState());
  tactic.setModified(kept.isModified());
}

/** Answers whether the preset could be applied: its formation may be one that the squad data no longer has. */
export function applyPreset(tactic: QVSquadTacticsEntity, preset: QVTacticsProfileVO): boolean {
  const formation = preset.formation && repositories.Squad.getFormationById(preset.formation.id);
  if (!preset.formation || !formation) return false;
  tactic.setFormation(formation);
  tactic.setDefensiveStyle(preset.defensiveStyleId);
  tactic.setBuildUpRoroDezov(preset.offensiveStyleId);
  const lineHeight = getLineHeightFromDefensiveStyle(preset.defensiveStyleId);
  if (lineHeight) tactic.setDefensiveLineHeight(lineHeight);
  for (const [index, role] of preset.formation.roles.entries()) tactic.setInstructionsBySlotIndex(index, role);
  return true;
}
