import { makeAutoObservable } from 'mobx';
import { type Id, sameId } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';

/** A category with all that stands under it. */
interface CategoryBranch {
  id: Id;
  children?: readonly CategoryBranch[];
}

const FORBIDDEN_STATES = ['main.home', 'main.shop', 'main.shop.categories', 'main.shop.flyer.collection'];

/** The category before what stands under it. */
const getCategoryIds = ({ id, children = [] }: CategoryBranch): Id[] => [id, ...children.flatMap(getCategoryIds)];

/** The shop for catering: one part of the catalogue, with a reduced frame. */
export class EComLightService {
  inEComLightMode = false;
  /** The selector leads to the home page when it closes: the mode was changed on another page. */
  requiresRedirect = false;
  /** Everything that this shop sells; unknown until the categories are there. */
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

  /** Where the navigation's link leads: into this shop, or out of it to another way of shopping. */
  get toggleTarget() {
    const { instore, pickup } = this.services.config.shoppingSelector;
    if (this.inEComLightMode && instore.exists) return 'instore';
    return this.inEComLightMode && pickup.exists ? 'pickup' : 'catering';
  }

  get eComLightLinkIcon() {
    return ({ instore: 'icon-list', pickup: 'icon-pickup', catering: 'icon-catering' } as const)[this.toggleTarget];
  }

  /** Whether the navigation leads into this shop, and back to another way of shopping. */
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

  /** Where catering has no shop of its own, the shopper stays in the ordinary one. */
  setMode(isCatering: boolean) {
    const { auth, config, shoppingContextService } = this.services;
    this.inEComLightMode = isCatering && (config.eComLight.enabled || auth.onlyCateringEnabled());
    shoppingContextService.setShoppingMode(this.inEComLightMode ? 'catering' : 'instore');
  }

  /** The mode follows the user's record. */
  enableEComLight() {
    const { auth, config } = this.services;
    const { enabled, fulfillmentType } = config.eComLight;
    const context = auth.user?.context;
    if (!enabled || !context) return;
    const isCatering = context.shopping_mode === 'catering' || !config.shoppingSelector.catering.exists;
    this.setMode(context.intent === fulfillmentType && isCatering);
  }

  /**
   * Whether a page of catering brings the shopper into this shop. Where his store has none, it would be an empty one, and
   * a placed order that is being changed would go there with him.
   */
  get switchesOnCateringPages() {
    const { auth, config, rootScope } = this.services;
    const isApart = config.eComLight.enabled && config.isDedicatedCateringExperienceSupported;
    const isFree = !this.inEComLightMode && !rootScope.modifyingOrder;
    return isApart && isFree && auth.user?.store?.has_catering !== false;
  }

  /** Whether the category belongs into the lists of the ordinary shop. */
  isNonEComLightCategory({ id }: { id: Id }) {
    const { eComLight, isDedicatedCateringExperienceSupported } = this.services.config;
    return !eComLight.enabled || !isDedicatedCateringExperienceSupported || !sameId(id, this.eComLightCategory);
  }

  setEComLightCategories(category?: CategoryBranch) {
    if (category && this.services.config.eComLight.enabled) this.eComLightCategoryIds = getCategoryIds(category);
  }

  /** Whether the page doesn't belong to this shop. */
  isForbiddenState(name: string, { category_id }: { category_id?: Id } = {}) {
    if (!this.services.config.eComLight.enabled) return false;
    if (name !== 'main.shop.category') return FORBIDDEN_STATES.includes(name);
    return Boolean(category_id && this.eComLightCategoryIds?.every((id) => !sameId(id, category_id)));
  }
}
