import { makeAutoObservable } from 'mobx';
import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';

/** Shopping modes and their display names. */
export class ShoppingContextService {
  /** The mode selected in the open shopping selector. `undefined` while it is closed: use the user's mode then. */
  selectedFulfillmentType: ShoppingMode | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** The mode selected in the selector, else the user's, else the configured default. */
  get effectiveMode(): ShoppingMode {
    const { auth, config } = this.services;
    return this.selectedFulfillmentType ?? auth.getCurrentShoppingMode() ?? config.defaultShoppingContext;
  }

  setSelectedFulfillmentType(type?: ShoppingMode) {
    this.selectedFulfillmentType = type;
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
