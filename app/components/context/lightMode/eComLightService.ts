import { makeAutoObservable } from 'mobx';
import { type Id, sameId } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';

interface CategoryBranch {
  id: Id;
  children?: readonly CategoryBranch[];
}

const FORBIDDEN_STATES = ['main.home', 'main.shop', 'main.shop.categories', 'main.shop.flyer.collection'];

/** Returns the ids of a category and its descendants, parents first. */
const getCategoryIds = ({ id, children = [] }: CategoryBranch): Id[] => [id, ...children.flatMap(getCategoryIds)];

/** The separate catering shop: part of the catalog with a reduced page header. */
export class EComLightService {
  inEComLightMode = false;
  /** True if closing the selector leads to the home page, because the mode was changed on another page. */
  requiresRedirect = false;
  /** Categories of the catering shop; `undefined` until the categories are loaded. */
  eComLightCategoryIds: readonly Id[] | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  start() {
    const { config, rootScope } = this.services;
    this.setMode(false);
    if (!config.eComLight.enabled) return;
    this.enableEComLight();
    rootScope.on('auth', (...[event]) => {
      if (event === 'contextUpdated' || event === 'userUpdated') this.enableEComLight();
    });
  }

  /** The mode that the navigation link switches to. */
  get toggleTarget() {
    const { instore, pickup } = this.services.config.shoppingSelector;
    if (this.inEComLightMode && instore.exists) return 'instore';
    return this.inEComLightMode && pickup.exists ? 'pickup' : 'catering';
  }

  get eComLightLinkIcon() {
    return ({ instore: 'icon-list', pickup: 'icon-pickup', catering: 'icon-catering' } as const)[this.toggleTarget];
  }

  /** True if the navigation shows the link. */
  get enableToggleEcomLightMode() {
    const { eComLight, shoppingSelector } = this.services.config;
    const { catering, instore, pickup } = shoppingSelector;
    return eComLight.enabled && catering.exists && (instore.exists || pickup.exists);
  }

  get eComLightModeToggleText() {
    const { headerLinkFrom, headerLinkPickup = headerLinkFrom, headerLinkTo } = this.services.config.eComLight;
    return { instore: headerLinkFrom, pickup: headerLinkPickup, catering: headerLinkTo }[this.toggleTarget];
  }

  get eComLightCategory() {
    return this.services.config.eComLight.homeRedirect?.params?.category_id as Id | undefined;
  }

  /** Without a separate catering shop, the regular one stays active. */
  setMode(isCatering: boolean) {
    const { auth, config } = this.services;
    this.inEComLightMode = isCatering && (config.eComLight.enabled || auth.onlyCateringEnabled());
  }

  /** Syncs the mode with the user's context. */
  enableEComLight() {
    const { auth, config } = this.services;
    const { enabled, fulfillmentType } = config.eComLight;
    const context = auth.user?.context;
    if (!enabled || !context) return;
    const isCatering = context.shopping_mode === 'catering' || !config.shoppingSelector.catering.exists;
    this.setMode(context.intent === fulfillmentType && isCatering);
  }

  /**
   * True if opening a catering page switches to the catering shop. Not for stores without catering, which would show an
   * empty shop, and not in order edit mode, because the order would be switched, too.
   */
  get switchesOnCateringPages() {
    const { auth, config, rootScope } = this.services;
    const hasSeparateShop = config.eComLight.enabled && config.isDedicatedCateringExperienceSupported;
    const canSwitch = !this.inEComLightMode && !rootScope.modifyingOrder;
    return hasSeparateShop && canSwitch && auth.user?.store?.has_catering !== false;
  }

  /** True if the category is listed in the regular shop. */
  isNonEComLightCategory({ id }: { id: Id }) {
    const { eComLight, isDedicatedCateringExperienceSupported } = this.services.config;
    return !eComLight.enabled || !isDedicatedCateringExperienceSupported || !sameId(id, this.eComLightCategory);
  }

  setEComLightCategories(category?: CategoryBranch) {
    if (category && this.services.config.eComLight.enabled) this.eComLightCategoryIds = getCategoryIds(category);
  }

  /** True if the page is not part of the catering shop. */
  isForbiddenState(name: string, { category_id }: { category_id?: Id } = {}) {
    if (!this.services.config.eComLight.enabled) return false;
    if (name !== 'main.shop.category') return FORBIDDEN_STATES.includes(name);
    return Boolean(category_id && this.eComLightCategoryIds?.every((id) => !sameId(id, category_id)));
  }
}
