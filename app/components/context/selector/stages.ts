import type { ShoppingMode } from '../../../shared/records/user';
import type { ClientConfig } from '../../../shell/config/config';

/** Stages of the selector dialog. */
export type SelectorStage =
  'bannerSelector' | 'cartToListMigration' | 'confirmation' | 'shoppingContext' | 'storeSelector' | 'timeslot';

/** True if at least one of the modes is enabled. */
export const offersAny = ({ shoppingSelector }: ClientConfig, ...modes: ShoppingMode[]) =>
  modes.some((mode) => shoppingSelector[mode].exists);
