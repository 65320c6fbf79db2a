import { makeAutoObservable } from 'mobx';
import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';

interface ShoppingContext {
  currentContext?: ShoppingMode;
  currentMode?: ShoppingMode;
}

/** The way of shopping that is being chosen. There is none once the selector has closed: readers take the shopper's own. */
export class ShoppingContextService {
  currentContext: ShoppingMode | undefined = undefined;
  /** "catering" in the shop for catering, else "instore". */
  currentMode: ShoppingMode | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  get selectedFulfillmentType() {
    return this.currentContext;
  }

  /** The way of shopping that is being chosen, else the shopper's, else the shop's own. */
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

  /** Members that aren't given stay as they are. */
  setShoppingContext({ currentContext, currentMode }: ShoppingContext) {
    this.currentContext = currentContext || this.currentContext;
    this.currentMode = currentMode || this.currentMode;
  }

  /** The name of a mode, or of the one that the shopper is in. */
  getShoppingModeTitle(mode?: ShoppingMode): string | undefined {
    const { auth, config, eComLightService } = this.services;
    const shown = eComLightService.inEComLightMode ? 'catering' : (mode ?? auth.getContext().intent);
    const texts = shown ? config.shoppingSelector[shown] : undefined;
    return texts?.shortTitle || texts?.title || undefined;
  }

  /** The user's intent, told apart from catering, which is kept as the intent that it behaves as. */
  getIntentFromContext(): ShoppingMode | undefined {
    const { auth, config } = this.services;
    const { enabled, fulfillmentType } = config.eComLight;
    const { intent, shopping_mode } = auth.getContext();
    const isCatering = enabled && intent === fulfillmentType && shopping_mode === 'catering';
    return isCatering ? 'catering' : (intent ?? undefined);
  }
}
