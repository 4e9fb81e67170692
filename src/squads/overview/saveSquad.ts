import { repositories, services } from '../../registries.ts';
import type { QVSquadEntity } from '../data/records/QVSquadEntity.ts';

const ONLINE = 'online';

/** Squads with changes that the back end hasn't taken. The user may have left them long ago. */
const unsavedSquads = new Set<QVSquadEntity>();

/** Another persona may have signed in since. */
function isStillOurs(squad: QVSquadEntity): boolean {
  const persona = services.Authentication.getBrixSession().user?.getSelectedPersona();
  return persona !== undefined && repositories.Squad.getSquadById(persona.id, squad.getId()) === squad;
}

/** Saves the squad as it is now. If that fails it's tried again, at the latest when a lost connection is back. */
export function saveSquad(squad: QVSquadEntity): void {
  unsavedSquads.delete(squad);
  squad.save().observe(squad, (save, { success }) => {
    save.unobserve(squad);
    if (success) return;
    unsavedSquads.add(squad);
    window.addEventListener(ONLINE, saveUnsavedSquads);
  });
}

export function saveUnsavedSquads(): void {
  window.removeEventListener(ONLINE, saveUnsavedSquads);
  const squads = Array.from(unsavedSquads);
  unsavedSquads.clear();
  for (const squad of squads.filter(isStillOurs)) saveSquad(squad);
}
