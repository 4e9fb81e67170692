import type { QVPersonaEntity } from '../../backend/user/QVPersonaEntity.ts';
import { EntitlementStatus, EntitlementTag } from '../../backend/wire/identity.ts';
import { APP_YEAR_SHORT, FOUNDER_APP_YEAR } from '../../core/constants/appConstants.ts';
import { VOQDataUtils } from '../../core/utils/VOQDataUtils.ts';
import type { EntitlementRecord } from '../identity/PARNIdentityManager.ts';

/** The year of membership that each tag stands for. */
const membershipYears = new Map<string, number>([
  [EntitlementTag.JW_CLUB_MEMBER_YEAR_1, 1],
  [EntitlementTag.JW_CLUB_MEMBER_YEAR_2, 2],
  [EntitlementTag.JW_CLUB_MEMBER_YEAR_3, 3],
]);

/** Marks the persona with what the account holds on its platform; the navigation bars show it as a badge. */
export function applyEntitlements(persona: QVPersonaEntity, entitlements: readonly EntitlementRecord[]): void {
  const platform = VOQDataUtils.mapSkuToGameGroup(persona.sku);
  const findTags = (year: number): string[] =>
    entitlements
      .filter(({ status, groupName }) => status === EntitlementStatus.ACTIVE && groupName === `JW${year}${platform}`)
      .map(({ entitlementTag }) => entitlementTag);
  const membership = findTags(APP_YEAR_SHORT).find((tag) => membershipYears.has(tag));
  persona.isClubOwner = membership !== undefined;
  persona.clubOwnerYear = membershipYears.get(membership ?? '') ?? 0;
  persona.isFounder = findTags(FOUNDER_APP_YEAR).includes(EntitlementTag.JW_FOUNDER);
}
