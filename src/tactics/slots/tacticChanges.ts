import { resultOf } from '../../core/base/resultOf.ts';
import { UINotificationType } from '../../core/constants/interfaceEnums.ts';
import { tell } from '../../ui/popups/messages.ts';
import type { QVTacticsProfileVO } from '../../items/squads/QVTacticsProfileVO.ts';
import { getLineHeightFromDefensiveStyle } from '../../items/squads/tacticStyles.ts';
import { repositories } from '../../registries.ts';
import { QVSquadTacticsEntity } from '../../squads/data/tactics/QVSquadTacticsEntity.ts';
import { TacticState } from '../../squads/data/tactics/tacticEnums.ts';
import { tellUnsaved } from '../../squads/saveSquad.ts';
import type { QVSquadTacticsViewModel } from '../QVSquadTacticsViewModel.ts';

const { NEUTRAL, POSITIVE } = UINotificationType;

/** What the user is told of a change. */
interface ChangeTexts {
  readonly done: string;
  readonly refused: string;
}

/**
 * Changes a tactic, saves it, and tells the user how that went. What can't be saved yet stays, as the app goes on sending it;
 * what is refused is undone. Answers whether the change holds.
 */
export async function changeTactic(
  viewModel: QVSquadTacticsViewModel,
  tactic: QVSquadTacticsEntity,
  change: () => void,
  { done, refused }: ChangeTexts,
): Promise<boolean> {
  const squad = viewModel.getSquad();
  if (!squad) return false;
  const kept = QVSquadTacticsEntity.clone(tactic);
  change();
  const { success, status } = await resultOf(viewModel.saveModifiedMentalities());
  if (success) tell(POSITIVE, done);
  else tellUnsaved(squad, status, refused);
  const holds = success || squad.hasUnsavedChanges();
  if (!holds) restoreTactic(tactic, kept);
  return holds;
}

/** The same for a tactic that gets a name. The back end may put another one in its place. */
export async function nameTactic(
  viewModel: QVSquadTacticsViewModel,
  tactic: QVSquadTacticsEntity,
  name: string,
  texts: ChangeTexts,
  change?: () => void,
): Promise<boolean> {
  const holds = await changeTactic(
    viewModel,
    tactic,
    () => {
      change?.();
      tactic.setCustomName(name);
    },
    texts,
  );
  if (holds && !tactic.isCustomized()) tactic.setCustomized(true); // the slot is in use, also before it is saved
  if (holds && tactic.name !== name) tell(NEUTRAL, 'notification.tactics.profanity');
  return holds;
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
