/*
 * Extends the connection from `connect` with what objectives and the season need. It loads the
 * settings, switches the season feature on, creates the service and hands back the same connection
 * with an empty request list.
 */
import type { World } from '../sandbox/world/World.ts';
import { QVServerSettingsRepository } from '../src/backend/configuration/QVServerSettingsRepository.ts';
import { JWDwenRequestQueueService } from '../src/backend/requests/queues/JWDwenRequestQueueService.ts';
import { JWObjectivesDAO } from '../src/objectives/data/JWObjectivesDAO.ts';
import { JWObjectivesService } from '../src/objectives/data/JWObjectivesService.ts';
import { QVEventTokenDAO } from '../src/objectives/data/QVEventTokenDAO.ts';
import { QVEventTokenService } from '../src/objectives/data/QVEventTokenService.ts';
import { QVObjectivesDAO } from '../src/objectives/data/QVObjectivesDAO.ts';
import { services } from '../src/registries.ts';
import { connect, resultOf, type Connection } from './backEnds.ts';
import { createReferenceTables } from './createReferenceTables.ts';

/** The objectives service as a new app has it. */
export function createObjectives(): JWObjectivesService {
  // Read from the registry at each call, so `connect` must have run before. Each call makes a new
  // queue and new DAOs but keeps the session, which lets a test start afresh without signing in
  // again.
  const { Authentication } = services;
  const seasonQueue = new JWDwenRequestQueueService();
  return new JWObjectivesService(new QVObjectivesDAO(Authentication), new JWObjectivesDAO(Authentication, seasonQueue));
}

/** Signs an account in, with all that objectives and the season need, and everything switched on. */
export async function connectObjectives(accountKey?: string, world?: World): Promise<Connection> {
  createReferenceTables();
  // Left out, the arguments are undefined and the defaults of `connect` apply: the account
  // `regular` and a new world.
  const connection = await connect(accountKey, world);
  services.EventToken = new QVEventTokenService(
    new QVEventTokenDAO(services.Authentication, services.QVBrixRequestQueue),
  );
  await resultOf(services.Configuration.requestSettingsData());
  // Comes after the settings have been loaded, so that this value has the last word.
  services.Configuration.setFeatureEnabled(QVServerSettingsRepository.KEY.META_DWEN_ENABLED, true);
  services.Objectives = createObjectives();
  // Empties the array in place, as the `fetch` stub goes on writing to it; the test then sees only
  // its own requests, not those of the set-up.
  connection.sent.length = 0;
  return connection;
}
