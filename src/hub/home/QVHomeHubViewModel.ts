import type { Load } from '../../backend/configuration/QVConfigurationDAO.ts';
import { services } from '../../registries.ts';
import { QVViewModel } from '../../ui/base/QVViewModel.ts';
import type { ChampionsClaim } from '../modes/champions/QVChampionsDAO.ts';
import type { RivalsClaim, WeeklyRivalsRewards } from '../modes/rivals/QVRivalsDAO.ts';
import type { VorthalClaim } from '../modes/vorthal/QVVorthalDAO.ts';

/** Claims the rewards of game modes. Nothing can be tapped meanwhile, so each claim is made once. */
export class QVHomeHubViewModel extends QVViewModel {
  claimChampionsRewards(): Load<ChampionsClaim> {
    return this.block(services.Champions.claimRewards());
  }

  getWeeklyRivalsRewardsInfo(): Load<WeeklyRivalsRewards> {
    return this.block(services.Rivals.getWeeklyRewardsInfo());
  }

  claimWeeklyRivalsRewardsById(id: number): Load<RivalsClaim> {
    return this.block(services.Rivals.claimWeeklyRivalsRewardsById(id));
  }

  claimVorthalRewards(): Load<VorthalClaim> {
    return this.block(services.Vorthal.claimRewards());
  }

  private block<Response>(request: Load<Response>): Load<Response> {
    this._trackRequest(request, true);
    return request;
  }
}
