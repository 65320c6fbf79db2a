import type { CartItem } from '../../shared/records/cart';
import type { Offer } from '../../shared/records/offer';
import type { StoreProduct } from '../../shared/records/product';

// Products and offers as outside parties name them.

export const priceOf = ({ sale_price, base_price }: StoreProduct) => sale_price || base_price;

export const categoryOf = ({ categories = [] }: StoreProduct) => categories.at(-1)?.name ?? '';

export const namedProduct = (product: StoreProduct) => ({
  id: product.id,
  name: product.name,
  price: priceOf(product),
  category: categoryOf(product),
});

/** The lines of a cart or an order. */
export const GTMProductMap = (items: readonly (CartItem & { sub_total?: unknown })[] = []) =>
  items.map(({ store_product: product, quantity, sub_total, subtotal }) => {
    const price = sub_total || subtotal;
    return {
      name: product?.name ?? '',
      id: product?.id ?? '',
      ext_id: product?.ext_id ?? '',
      brand: product?.brand_name ?? '',
      category: product?.categories?.[0]?.name ?? '',
      quantity,
      ...(price && { price }),
    };
  });

/** The offers of a cart hold the record that they are made from. */
export const ownOrNestedName = ({ name, offer }: Offer & { offer?: { name?: string } }) => name || offer?.name;
