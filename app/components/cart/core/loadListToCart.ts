import { when } from 'mobx';
import type { CartItem } from '../../../shared/records/cart';
import type { Services } from '../../../shell/services';
import { isSubscription, spokenName } from '../../product/record/products';
import { idOf } from './optimisticList';
import { texts } from './texts';

/** A line of a saved list, of a placed order or of an earlier cart. */
export type LoadedItem = Pick<CartItem, 'product_config' | 'pseudo_product' | 'quantity' | 'store_product'> & {
  /** What an order really brought. */
  actual_quantity?: number;
};

/** Puts a whole list or order into the cart. Products that need a choice open their details for it. */
export async function loadListToCart(services: Services, items: readonly LoadedItem[]) {
  const { auth, cartService, config, rateApp } = services;
  const { cart } = cartService;
  try {
    const undecided = items.filter((item) => !add(services, item));
    cartService.choices = askForChoices(services, undecided);
    await cartService.sync();
    // What got lost on its way waits in the cart.
    const loaded = await cartService.fetch().catch(() => undefined);
    // What is chosen while another device changes an order waits for the shopper's own cart.
    if (cart && loaded && idOf(cart) === idOf(loaded))
      tellMissing(
        services,
        items.filter((item) => !undecided.includes(item)),
      );
  } finally {
    if (auth.getContext().intent !== 'instore' && config.mobileAppRate.callOnReOrderFromHistory)
      void rateApp.promptAppReview();
  }
}

/** What is in the cart already grows by what was brought, anything else starts with what was ordered. */
function add({ cartService }: Services, item: LoadedItem) {
  const { actual_quantity, product_config, pseudo_product, quantity, store_product } = item;
  const product = store_product ?? pseudo_product?.name;
  // A plan isn't bought again with the goods that it was ordered with.
  if (!product || isSubscription(store_product)) return true;
  // Which of those in the cart is meant, only the shopper knows.
  if (store_product?.product_config && !product_config) return false;
  const isThere = cartService.getItem(product, product_config?.options)?.quantity;
  const more = isThere ? actual_quantity || quantity : quantity || actual_quantity;
  if (isThere || store_product?.status !== false) void cartService.incrementItem(product, more, product_config);
  return true;
}

/** The store may not have all that another one had. */
function tellMissing({ cartService, errorModalService, lang }: Services, items: readonly LoadedItem[]) {
  const names = items.flatMap(({ product_config, store_product }) => {
    const isExpected = store_product && store_product.status !== false && !isSubscription(store_product);
    return isExpected && !cartService.getItem(store_product, product_config?.options) ? spokenName(store_product) : [];
  });
  if (names.length) void errorModalService.tell(lang.templateAsString(texts.notAdded, { names: names.join(', ') }));
}

/** One after the other: the details of a product close all other windows. */
async function askForChoices({ modals, productDetailsModal }: Services, items: readonly LoadedItem[]) {
  const message = { type: 'warn-light', content: texts.productMissingInformationAlertMessage } as const;
  for (const { actual_quantity, quantity, store_product } of items) {
    if (store_product) productDetailsModal.open(store_product.id, { message, quantity: quantity || actual_quantity });
    await when(() => !modals.windows.length);
  }
}
