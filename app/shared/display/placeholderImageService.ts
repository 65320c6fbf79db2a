import { platformImage } from '../images/assets';

const IMAGES = { nonImage: null, productCell: 'emt-product-cell-img.svg', productDetails: 'emt-blocks-img.svg' };

export type PlaceholderType = keyof typeof IMAGES;

/** The pictures that keep the place of what is on its way. */
export class PlaceholderImageService {
  getImagePath(type: PlaceholderType) {
    const image = IMAGES[type];
    return image && platformImage(image);
  }
}
