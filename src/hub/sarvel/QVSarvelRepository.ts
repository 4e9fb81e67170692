/*
 * Keeps the last answer for the home hub beside the cache times of the base class. `QVSarvelDAO`
 * sets both together and uses the data only until they expire.
 */
import { QVGameModesEventRepository } from '../modes/QVGameModesEventRepository.ts';

/** What the home hub shows of all game modes. */
export interface SarvelHub {
  readonly champions: { readonly hasRewards: boolean };
  readonly rivals: { readonly hasRewards: boolean };
  readonly vorthal: { readonly hasRewards: boolean };
  readonly liveGameModes: { readonly hasRewards: boolean };
  readonly evolutions: { readonly active: number; readonly inactive: number };
}

export class QVSarvelRepository extends QVGameModesEventRepository {
  private hubData: SarvelHub | undefined = undefined;

  getHubData(): SarvelHub | undefined {
    return this.hubData;
  }

  setHubData(hubData: SarvelHub): void {
    this.hubData = hubData;
  }

  override reset(): void {
    // With no data the DAO asks anew, whatever the cache time says.
    this.hubData = undefined;
    super.reset();
  }
}
