/*
 * Renders the button that pictures a collection, with one of three contents. A new list shows its
 * heading and an icon, a collection with products shows up to eight places, and an empty one shows
 * a text. The components keep no state, and a press is handled by the `onClick` that the caller
 * passes with the other button props.
 */
import { observer } from 'mobx-react-lite';
import type { ComponentProps } from 'react';
import { FontIcon } from '../../../shared/kit/Icon';
import { Image } from '../../../shared/kit/Image';
import type { Id } from '../../../shared/records/common';
import { texts } from './texts';

/**
 * The `id` becomes the React key of an image, so it must be unique within a collection.
 */
export type ProductThumbnails = readonly { id: Id; url: string; title: string }[];

/**
 * The other button props are passed on, except that `className` is replaced by the component's
 * own.
 */
interface CollectionThumbnailProps extends ComponentProps<'button'> {
  productThumbnails: ProductThumbnails;
  /**
   * Takes precedence over the thumbnails, which are then not shown.
   */
  newList?: boolean;
}

/** A button with the images of the collection's products. */
export const CollectionThumbnail = ({ productThumbnails, newList, ...button }: CollectionThumbnailProps) => (
  <button type="button" {...button} className="collection-thumbnail">
    {newList ? (
      <NewListThumbnail />
    ) : productThumbnails.length ? (
      <MultiItemsThumbnail productThumbnails={productThumbnails} />
    ) : (
      <NoItemsThumbnail />
    )}
  </button>
);

/** Two rows of four. */
const MAX_THUMBNAILS = 8;

function MultiItemsThumbnail({ productThumbnails }: { productThumbnails: ProductThumbnails }) {
  const count = productThumbnails.length;
  // The badge needs a place of its own, so one image gives way as soon as the products do not fit.
  // 8 products show 8 images and no badge, while 9 show 7 images and "+2".
  const visibleCount = count > MAX_THUMBNAILS ? MAX_THUMBNAILS - 1 : count;
  return (
    <span className="collection-thumbnail-items">
      {productThumbnails.slice(0, visibleCount).map(({ id, url, title }) => (
        <Image key={id} src={url} alt={title} fillStyle="contain" />
      ))}
      {count > visibleCount && <ExtraCountBadge labelCount={count - visibleCount} />}
    </span>
  );
}

/**
 * Capped at two digits: 150 products leave 143 without an image, shown as "+99".
 */
const ExtraCountBadge = ({ labelCount }: { labelCount: number }) => (
  <span className="collection-thumbnail-extra">+{Math.min(labelCount, 99)}</span>
);

const NewListThumbnail = observer(() => (
  <>
    <span className="collection-thumbnail-heading">{texts.saveForLaterListCreateNew}</span>
    <span className="collection-thumbnail-new">
      <FontIcon className="icon-cart" />
    </span>
  </>
));

const NoItemsThumbnail = observer(() => <span className="collection-thumbnail-none">{texts.noProductsInList}</span>);
