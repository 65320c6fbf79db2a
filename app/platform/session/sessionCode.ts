import { fetchNeeded } from '../../shell/late';
import type { Services } from '../../shell/services';

/** Fetches what signing in and out needs. */
export const fetchSessionChanges = (services: Services) => fetchNeeded(services, () => import('./sessionChanges'));
