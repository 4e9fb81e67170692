import { services } from '../../registries.ts';
import { QVViewModel } from '../../ui/base/QVViewModel.ts';
import type { QVPlayerHealthEntity } from '../QVPlayerHealthEntity.ts';

/** The page with all of the week's counts; each of the others is named after its count. */
export const DASHBOARD = 'All';

/** How much the user plays and spends, and the page on which it shows. */
export class QVPlayerHealthViewModel extends QVViewModel {
  playerHealth: QVPlayerHealthEntity | undefined;
  selectedCategory = DASHBOARD;

  readPlayerHealthStats(): ReturnType<typeof services.PlayerHealth.readPlayerHealth> {
    const read = services.PlayerHealth.readPlayerHealth();
    this._trackRequest(read, true, ({ data }) => {
      this.playerHealth = data?.playerHealth ?? this.playerHealth;
    });
    return read;
  }

  /** The service puts the new limit into its record, which `readPlayerHealthStats` brings. */
  updatePlayerHealthStatLimit(
    id: string,
    limit: number,
  ): ReturnType<typeof services.PlayerHealth.updatePlayerHealthStatLimit> {
    return services.PlayerHealth.updatePlayerHealthStatLimit(id, limit);
  }
}
