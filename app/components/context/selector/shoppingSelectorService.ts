import { makeAutoObservable } from 'mobx';

declare module '../../../shell/services' {
  interface Services {
    shoppingSelectorService: ShoppingSelectorService;
  }
}

export type SelectorStage =
  'shoppingContext' | 'storeSelector' | 'bannerSelector' | 'timeslot' | 'confirmation' | string;

/** The window in which the shopper chooses how, where and when to shop. */
export class ShoppingSelectorService {
  isShowing = false;
  userChangedContextOrStore = false;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  async open(_stage?: SelectorStage, _options?: Record<string, unknown>) {}
  closeModal() {}
  suppressAnimationOnNextOpen() {}
  /** Whether the shop knows how the shopper wants to shop and, for a delivery, where. */
  isContextIntentInValidState() {
    return true;
  }
  /** Asks for what is missing of that. */
  forceContextIntentSet() {}
  async homeStateContextHandler(_skip?: boolean) {}
}
