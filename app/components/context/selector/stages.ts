import type { ShoppingMode } from '../../../shared/records/user';
import type { ClientConfig } from '../../../shell/config/config';

/** Stages of the selector dialog. */
const SHOPPING_SELECTOR_STAGES = {
  BANNER_SELECTOR: 'bannerSelector',
  CART_TO_LIST_MIGRATION: 'cartToListMigration',
  CONFIRMATION: 'confirmation',
  SHOPPING_CONTEXT: 'shoppingContext',
  STORE_SELECTOR: 'storeSelector',
  TIMESLOT: 'timeslot',
  /** Not a stage: closes the dialog. */
  CLOSE: 'close',
} as const;

export type SelectorStage = Exclude<(typeof SHOPPING_SELECTOR_STAGES)[keyof typeof SHOPPING_SELECTOR_STAGES], 'close'>;

/** Next steps after the selection of a mode. */
const SHOPPING_SELECTOR_TRANSITIONS = {
  SHOPPING_SELECTOR: 'shoppingSelector',
  CLOSE_MODAL: 'closeModal',
  STATE_GO: 'stateGo',
  CART_COMPARE: 'cartCompare',
} as const;

export type SelectorTransition = (typeof SHOPPING_SELECTOR_TRANSITIONS)[keyof typeof SHOPPING_SELECTOR_TRANSITIONS];

/** True if at least one of the modes is enabled. */
export const offersAny = ({ shoppingSelector }: ClientConfig, ...modes: ShoppingMode[]) =>
  modes.some((mode) => shoppingSelector[mode].exists);
