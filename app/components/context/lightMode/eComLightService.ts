import { makeAutoObservable } from 'mobx';
import type { Id } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';

declare module '../../../shell/services' {
  interface Services {
    eComLightService: EComLightService;
  }
}

/** A category with all that stands under it. */
export interface CategoryBranch {
  id: Id;
  children?: readonly CategoryBranch[];
}

/** The reduced shop for catering: one part of the catalogue, with a frame of its own. */
export class EComLightService {
  inEComLightMode = false;
  /** The selector has chosen a mode away from the first page, and leads there when it closes. */
  requiresRedirect = false;
  eComLightCategoryIds: readonly Id[] | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** The icon of the link that leads into the mode or out of it. */
  get eComLightLinkIcon() {
    return 'icon-catering';
  }

  get eComLightCategory(): Id | undefined {
    return this.services.config.eComLight.homeRedirect?.params?.category_id as Id | undefined;
  }

  setMode(isOn: boolean) {
    this.inEComLightMode = isOn;
    this.services.shoppingContextService.setShoppingMode(isOn ? 'catering' : 'instore');
  }

  enableEComLight() {}

  isNonEComLightCategory(_category: { id: Id }) {
    return true;
  }

  setEComLightCategories(_category?: CategoryBranch) {}

  isForbiddenState(_name: string, _params: Record<string, unknown> = {}) {
    return false;
  }
}
