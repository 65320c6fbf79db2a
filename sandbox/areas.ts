import { interim } from './interim';
import { storesArea } from './stores';
import { users } from './users';
import type { Area } from './world';

/** Every area of the storefront server. An earlier one wins where two know the same route. */
export const areas: Area[] = [users, storesArea, interim];
