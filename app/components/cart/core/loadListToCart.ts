import { when } from 'mobx';
import type { CartItem } from '../../../shared/records/cart';
import type { Services } from '../../../shell/services';
import { isSubscription } from '../../product/record/products';
import { texts } from './texts';

/** A line of a saved list, a placed order or a previous cart. */
export type LoadedItem = Pick<CartItem, 'product_config' | 'pseudo_product' | 'quantity' | 'store_product'> & {
  /** The delivered quantity of an order. */
  actual_quantity?: number;
};

/** Adds a list or order to the cart. Opens the product details for each product that lacks its configuration. */
export async function loadListToCart(services: Services, items: readonly LoadedItem[]) {
  const { auth, cartService, config, rateApp } = services;
  try {
    const unconfigured = items.filter((item) => !add(services, item));
    cartService.pendingConfigurations = requestConfigurations(services, unconfigured);
    await cartService.sync({ isNonBlocking: true });
    // Changes of a failed sync stay pending in the cart.
    await cartService.fetch(true).catch(() => {});
  } finally {
    if (auth.getContext().intent !== 'instore' && config.mobileAppRate.callOnReOrderFromHistory)
      void rateApp.promptAppReview();
  }
}

/** Adds the delivered quantity to a line in the cart, or the ordered quantity as a new line. */
function add({ cartService }: Services, item: LoadedItem) {
  const { actual_quantity, product_config, pseudo_product, quantity, store_product } = item;
  const product = store_product ?? pseudo_product?.name;
  // Subscriptions are not reordered.
  if (!product || isSubscription(store_product)) return true;
  // The shopper has to choose the configuration.
  if (store_product?.product_config && !product_config) return false;
  const isInCart = cartService.getItem(product, product_config?.options)?.quantity;
  const step = isInCart ? actual_quantity || quantity : quantity || actual_quantity;
  if (isInCart || store_product?.status !== false) void cartService.incrementItem(product, step, product_config);
  return true;
}

/** Opens one dialog at a time: product details close all others. */
async function requestConfigurations({ modals, productDetailsModal }: Services, items: readonly LoadedItem[]) {
  const message = { type: 'warn-light', content: texts.productMissingInformationAlertMessage } as const;
  for (const { actual_quantity, quantity, store_product } of items) {
    if (store_product) productDetailsModal.open(store_product.id, { message, quantity: quantity || actual_quantity });
    await when(() => !modals.dialogs.length);
  }
}
