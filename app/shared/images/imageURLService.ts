/*
 * Picks the image URL of a product, cart item, recipe or recipe category. Each URL from a record
 * is escaped first; if it is missing, a built-in image usually takes its place. The results can go
 * into the page as they are, but some cases give `undefined`.
 */
import type { CartItem } from '../records/cart';
import type { StoreProduct, TileImages } from '../records/product';
import { escapeImageUrl } from '../util/text';
import { platformImage } from './assets';

type ImageSize = keyof TileImages['tile'];

type WithTile = Partial<TileImages> | null | undefined;

/** Recipe records differ by server; only `media` is common. */
interface RecipeMedia {
  media?: { image?: { header?: string | null } }[];
}

/** URLs of product and recipe images, with fallbacks. */
export class ImageURLService {
  getProductImageURL(product: StoreProduct | Partial<CartItem> | null | undefined, size: ImageSize) {
    if (!product) return undefined;
    // Checked before the record's own images, so a prescription shows the default image even if it
    // has a tile.
    if (product.item_type === 'rx_product') return platformImage('rx-default-image.png');
    // A cart item carries its product in `store_product`; other records are read as the product
    // itself.
    const { images } = ('store_product' in product && product.store_product) || (product as StoreProduct);
    return this.getProductImageURLFromArray(images, size);
  }

  getProductImageURLFromArray(images: WithTile, size: ImageSize) {
    return this.escaped(images?.tile?.[size]) ?? this.getSearchImageUrl();
  }

  getRecipeImageURL(recipe: RecipeMedia, shape?: string) {
    const header = this.escaped(recipe.media?.[0]?.image?.header);
    if (header) return header;
    return shape === 'square' || shape === 'rectangle' ? platformImage(`no-recipe-image-${shape}.png`) : undefined;
  }

  getRecipeCategoryImageURL(category: { images?: WithTile }) {
    return this.escaped(category.images?.tile?.medium) ?? platformImage('no-recipe-image-square.png');
  }

  getSearchImageUrl() {
    return platformImage('no-product-image.jpg');
  }

  private escaped(url: string | null | undefined) {
    // An empty URL becomes `undefined` too, so that the `??` fallbacks of the callers apply.
    return url ? escapeImageUrl(url) : undefined;
  }
}
