/*
 * Turns a placeholder type into the path of its platform image; `nonImage` has no file and gives
 * null.
 */
import { platformImage } from '../images/assets';

const IMAGES = { nonImage: null, productCell: 'emt-product-cell-img.svg', productDetails: 'emt-blocks-img.svg' };

export type PlaceholderType = keyof typeof IMAGES;

/** Placeholder images. */
export class PlaceholderImageService {
  getImagePath(type: PlaceholderType) {
    const image = IMAGES[type];
    return image && platformImage(image);
  }
}
