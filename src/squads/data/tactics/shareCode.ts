import { QVPlayerRoleVO } from '../../../items/roles/QVPlayerRoleVO.ts';
import { legacyRoleCombinations, roleCombinations } from '../../../items/roles/roleCombinations.ts';
import type { QVSquadFormationDTO } from '../../../items/squads/QVSquadFormationDTO.ts';
import {
  DefensiveLineHeightBreakpoint,
  getDefensiveStyleFromLineHeight,
  getLineHeightFromDefensiveStyle,
  SquadTacticOffensiveStyle,
  type SquadTacticDefensiveStyle,
} from '../../../items/squads/tacticStyles.ts';
import type { QVSquadTacticsEntity } from './QVSquadTacticsEntity.ts';
import { ShareCodeForm, type CodedTactic } from './ShareCodeForm.ts';
import { shareCodeTable } from './shareCodeText.ts';

/** A tactic that a user has got from another one. */
export interface SharedTactic {
  readonly formation: QVSquadFormationDTO;
  readonly buildup: SquadTacticOffensiveStyle;
  readonly defensive: SquadTacticDefensiveStyle;
  readonly lineHeight: number;
  /** The roles of the starting eleven. */
  readonly instructions: readonly QVPlayerRoleVO[];
}

export const SHARE_CODE_LENGTH = 12;
export const LEGACY_SHARE_CODE_LENGTH = 11;

const currentForm = new ShareCodeForm({
  length: SHARE_CODE_LENGTH,
  defenceWidth: shareCodeTable.lineHeightWidth,
  checkWidth: shareCodeTable.checkWidth,
  combinations: roleCombinations,
  checksWholeList: false,
});

/** It had the defensive style and no line height. */
export const legacyForm = new ShareCodeForm({
  length: LEGACY_SHARE_CODE_LENGTH,
  defenceWidth: shareCodeTable.defensiveStyleWidth,
  checkWidth: shareCodeTable.legacyCheckWidth,
  combinations: legacyRoleCombinations,
  checksWholeList: true,
});

/** Empty for a tactic that no code can hold. */
export function encodeTactic(tactic: QVSquadTacticsEntity): string {
  const { formation, buildUpRoroDezov, defensiveLineHeight, instructions } = tactic;
  if (!formation) return '';
  const roles = formation
    .getPositions()
    .map(({ typeId }, slot) => instructions.get(slot) ?? new QVPlayerRoleVO(typeId));
  return currentForm.write({ formation, buildUp: buildUpRoroDezov, defence: defensiveLineHeight, roles });
}

/** The code in a text that was pasted: people send more than the code alone, and other words can be as long. */
export function findShareCode(text: string): string {
  const words = text
    .split(/[\s:]+/)
    .filter(({ length }) => length === SHARE_CODE_LENGTH || length === LEGACY_SHARE_CODE_LENGTH);
  const code = words.find((word) => decodeCode(word) ?? decodeLegacyCode(word)) ?? words.at(-1);
  return code ?? text.trimStart().slice(0, SHARE_CODE_LENGTH);
}

/** Nothing for a text that is no code of twelve characters, or a damaged one. */
export function decodeCode(code: string): SharedTactic | undefined {
  const content = currentForm.read(code);
  const { DEEP_START, AGGRESSIVE_END } = DefensiveLineHeightBreakpoint;
  if (!content || content.defence < DEEP_START || content.defence > AGGRESSIVE_END) return undefined;
  return toSharedTactic(content, getDefensiveStyleFromLineHeight(content.defence), content.defence);
}

/** The same for the older codes, of eleven characters. */
export function decodeLegacyCode(code: string): SharedTactic | undefined {
  const content = legacyForm.read(code);
  const lineHeight = content && getLineHeightFromDefensiveStyle(content.defence);
  if (!content || !lineHeight) return undefined;
  return toSharedTactic(content, content.defence as SquadTacticDefensiveStyle, lineHeight);
}

function toSharedTactic(
  { formation, buildUp, roles }: CodedTactic,
  defensive: SquadTacticDefensiveStyle,
  lineHeight: number,
): SharedTactic | undefined {
  if (buildUp > SquadTacticOffensiveStyle.CLOSE_SUPPORT) return undefined;
  const buildup = buildUp as SquadTacticOffensiveStyle;
  return { formation, buildup, defensive, lineHeight, instructions: roles };
}
