import type { ShoppingMode } from '../../../shared/records/user';
import type { ClientConfig } from '../../../shell/config/config';

/** What the selector shows, one after the other, in its one window. */
const SHOPPING_SELECTOR_STAGES = {
  BANNER_SELECTOR: 'bannerSelector',
  CART_TO_LIST_MIGRATION: 'cartToListMigration',
  CONFIRMATION: 'confirmation',
  SHOPPING_CONTEXT: 'shoppingContext',
  STORE_SELECTOR: 'storeSelector',
  TIMESLOT: 'timeslot',
  /** No stage: it ends the window. */
  CLOSE: 'close',
} as const;

export type SelectorStage = Exclude<(typeof SHOPPING_SELECTOR_STAGES)[keyof typeof SHOPPING_SELECTOR_STAGES], 'close'>;

/** How the selector goes on once a way of shopping is picked. */
const SHOPPING_SELECTOR_TRANSITIONS = {
  SHOPPING_SELECTOR: 'shoppingSelector',
  CLOSE_MODAL: 'closeModal',
  STATE_GO: 'stateGo',
  CART_COMPARE: 'cartCompare',
} as const;

export type SelectorTransition = (typeof SHOPPING_SELECTOR_TRANSITIONS)[keyof typeof SHOPPING_SELECTOR_TRANSITIONS];

/** Whether the shop offers one of the ways of shopping. */
export const offersAny = ({ shoppingSelector }: ClientConfig, ...modes: ShoppingMode[]) =>
  modes.some((mode) => shoppingSelector[mode].exists);
