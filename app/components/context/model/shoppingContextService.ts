import { makeAutoObservable } from 'mobx';
import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';

interface ShoppingContext {
  currentContext?: ShoppingMode;
  currentMode?: ShoppingMode;
}

/**
 * The shopping mode selected in the open shopping selector. `undefined` while it is closed: use the user's mode then.
 */
export class ShoppingContextService {
  currentContext: ShoppingMode | undefined = undefined;
  /** "catering" in the catering shop, else "instore". */
  currentMode: ShoppingMode | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  get selectedFulfillmentType() {
    return this.currentContext;
  }

  /** The mode selected in the selector, else the user's, else the configured default. */
  get effectiveMode(): ShoppingMode {
    const { auth, config } = this.services;
    return this.currentContext ?? auth.getCurrentShoppingMode() ?? config.defaultShoppingContext;
  }

  setSelectedFulfillmentType(type?: ShoppingMode) {
    this.setFulfillmentType(type);
  }

  setFulfillmentType(type?: ShoppingMode) {
    this.currentContext = type;
  }

  setShoppingMode(mode: ShoppingMode) {
    this.currentMode = mode;
  }

  /** Missing members keep their value. */
  setShoppingContext({ currentContext, currentMode }: ShoppingContext) {
    this.currentContext = currentContext || this.currentContext;
    this.currentMode = currentMode || this.currentMode;
  }

  /** Returns the display name of the mode, by default of the user's. */
  getShoppingModeTitle(mode?: ShoppingMode): string | undefined {
    const { auth, config, eComLightService } = this.services;
    const shown = eComLightService.inEComLightMode ? 'catering' : (mode ?? auth.getContext().intent);
    const texts = shown ? config.shoppingSelector[shown] : undefined;
    return texts?.shortTitle || texts?.title || undefined;
  }

  /** Returns the user's mode. Catering is stored as the intent that it behaves as, so it is detected here. */
  getIntentFromContext(): ShoppingMode | undefined {
    const { auth, config } = this.services;
    const { enabled, fulfillmentType } = config.eComLight;
    const { intent, shopping_mode } = auth.getContext();
    const isCatering = enabled && intent === fulfillmentType && shopping_mode === 'catering';
    return isCatering ? 'catering' : (intent ?? undefined);
  }
}
