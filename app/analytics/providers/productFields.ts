import type { CartItem } from '../../shared/records/cart';
import type { Offer } from '../../shared/records/offer';
import type { StoreProduct } from '../../shared/records/product';

// Products and offers in the format of the analytics providers.

export const getPrice = ({ sale_price, base_price }: StoreProduct) => sale_price || base_price;

export const getCategoryName = ({ categories = [] }: StoreProduct) => categories.at(-1)?.name ?? '';

export const toProductFields = (product: StoreProduct) => ({
  id: product.id,
  name: product.name,
  price: getPrice(product),
  category: getCategoryName(product),
});

/** Items of a cart or an order in the format of the tag manager. */
export const toTagManagerProducts = (items: readonly (CartItem & { sub_total?: unknown })[] = []) =>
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

/** An offer in a cart contains the original offer record, which may have the only name. */
export const getOfferName = ({ name, offer }: Offer & { offer?: { name?: string } }) => name || offer?.name;
