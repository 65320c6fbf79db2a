/*
 * Turns the list into plain text and passes it to the share plugin of the shell the app runs in.
 * The text consists of a title, the custom items, the product groups in the given order and the
 * estimated total. Groups without listed items are left out together with their heading.
 */
import { SharePlugin } from '../../../platform/device/plugins';
import { formatCurrency } from '../../../shared/kit/currency';
import type { CartItem } from '../../../shared/records/cart';
import type { StoreProduct } from '../../../shared/records/product';
import { isLegacyShellRuntime, isNativeShellRuntime } from '../../../shell/platformChecks';
import type { Services } from '../../../shell/services';
import { getProductLabel } from '../../product/record/products';
import { texts } from './texts';

declare global {
  interface Window {
    /** Plugin of the legacy shell of the phone app. */
    plugins?: { socialsharing?: { share(text: string, title: string): void } };
  }
}

/**
 * `sortedCategories` sets the order and the choice of groups: a key of `sortedProducts` that it
 * lacks isn't shared, and a name without products is skipped.
 */
export interface SharedList {
  customItems: readonly CartItem[];
  /** Items by group name. */
  sortedProducts: Record<string, readonly CartItem[]>;
  sortedCategories: readonly string[];
}

/** Opens the share dialog of the phone. Does nothing in browsers. */
export async function shareList(services: Services, list: SharedList) {
  const title = texts.shareListTitle;
  const content = formatSharedList(services, list);
  // The legacy shell is tested first, and its plugin is optional, so a shell without it shares
  // nothing.
  if (isLegacyShellRuntime()) window.plugins?.socialsharing?.share(content, title);
  else if (isNativeShellRuntime()) await SharePlugin.share({ title, content });
}

export function formatSharedList(
  { cartService }: Services,
  { customItems, sortedProducts, sortedCategories }: SharedList,
) {
  const { customItem, estimatedTotal, shareListTitle } = texts;
  const group = (name: string, lines: string[]) => `${name.toUpperCase()}\n\n${lines.join('')}\n\n`;
  // Removed items stay in the list, with a quantity of 0, until the server responds.
  const isListed = ({ quantity }: CartItem) => quantity > 0;
  const custom = customItems.filter(isListed).map(({ pseudo_product }) => `• ${pseudo_product?.name}\n`);
  const groups = sortedCategories.flatMap((name) => {
    const lines = (sortedProducts[name] ?? []).filter(isListed).map(formatItem);
    return lines.length ? group(name, lines) : [];
  });
  const total = `${estimatedTotal}\n${formatCurrency(cartService.cart?.product_total ?? 0)}`;
  // An empty list of custom items gives 0 here, which the filter removes. The total depends on
  // product groups, so a list with just custom items ends without one.
  return [`${shareListTitle}\n\n`, custom.length && group(customItem, custom), ...groups, groups.length && total]
    .filter(Boolean)
    .join('');
}

function formatItem({ quantity, store_product: product }: CartItem) {
  if (!product) return '';
  const unit = product.display_uom ?? '';
  // Pieces show the bare count, as in "x 1", while other units follow it, as in "x 2 lb".
  const amount = unit.toLowerCase() === 'ea' ? `x ${quantity} ` : `x ${quantity} ${unit} `;
  return `• ${getProductLabel(product)} - ${formatPrice(product)} ${amount}\n`;
}

function formatPrice(product: StoreProduct) {
  const { base_price, base_quantity = 1, display_uom, sale_price, sale_quantity = 1 } = product;
  const unit = display_uom ?? '';
  // Price and count are chosen as a pair. A missing or zero sale price falls back to the base
  // price.
  const [price, count] = sale_price ? [sale_price, sale_quantity] : [base_price, base_quantity];
  // A sale of 2 lb at 5 reads "2 lb for $5.00", and a base price of 0.59 for 1 lb reads
  // "$0.59/lb".
  return count > 1
    ? `${count} ${unit === 'ea' ? '' : unit} for ${formatCurrency(price)}`
    : `${formatCurrency(price)}/${unit}`;
}
