import { observer } from 'mobx-react-lite';
import type { ComponentProps, ReactNode } from 'react';
import { pluralize } from '../../../shared/filters/text';
import { Tooltip } from '../../../shared/kit/Tooltip';
import { Markup } from '../../../shared/markup/Markup';
import { plainText } from '../../../shared/markup/plainText';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { PriceAlertButton } from '../../account/priceAlerts/PriceAlertButton';
import { TagName } from '../../filters/tags/TagName';
import { TagStyle } from '../../filters/tags/TagStyle';
import { AddToList } from '../../lists/saved/AddToList';
import { useCurrentPriceAlert } from '../details/useCurrentPriceAlert';
import { CellImage } from '../layout/CellImage';
import { ProductRating } from '../ratings/ProductRating';
import { getProductTitle } from '../record/cellHelpers';
import type { CellVariantProps, ProductCellProps } from './ProductCell';
import { texts } from './texts';

// Components that several cell variants use.

/** Returns click handlers that open the product. Clicks are logged except in order edit mode. */
export function useClickHandler({ product, location = '', open }: CellVariantProps, offerType?: string) {
  const { analytics, rootScope } = useServices();
  return (name: 'image' | 'name') => () => {
    if (!rootScope.modifyingOrder) {
      analytics.logEvent(`product cell ${name} link`, 'click');
      analytics.logProductClick(product, location, name === 'image' ? offerType : undefined);
    }
    open();
  };
}

/** Not in the tab order, because the product name is a button with the same action. */
export const CellPicture = observer(function CellPicture({
  product,
  promotedMedia,
  ...button
}: Pick<ProductCellProps, 'product' | 'promotedMedia'> & ComponentProps<'button'>) {
  const { imageURLService, mobileService } = useServices();
  return (
    <button {...button} type="button" tabIndex={-1}>
      <CellImage
        promotedMedia={promotedMedia}
        defaultImage={imageURLService.getProductImageURL(product, mobileService.isMobile ? 'medium' : 'small')}
        lazyLoadImage
      />
    </button>
  );
});

/** The product name as a button, with further details below. */
export const CellName = observer(function CellName({
  product,
  onClick,
  children,
}: {
  product: StoreProduct;
  onClick: () => void;
  children?: ReactNode;
}) {
  const title = getProductTitle(product, useServices().lang);
  return (
    <div className="product-cell-name" title={plainText(title)}>
      <h2>
        <button type="button" onClick={onClick}>
          <Markup html={title} />
        </button>
      </h2>
      {children}
    </div>
  );
});

/** Shows how many preparation styles there are, or that the product is customizable. */
export const OptionsButton = observer(function OptionsButton({ product, open }: CellVariantProps) {
  const { aria } = texts;
  const { config_type, options = [] } = product.product_config ?? {};
  const [first] = options;
  if (!first) return null;
  const count = first.items?.length ?? 0;
  const isStyles = config_type === 'prep_style';
  return (
    <button
      type="button"
      className="product-cell-options"
      aria-label={isStyles ? `${count} ${aria.available} ${pluralize(first.name)}` : texts.customizable}
      onClick={open}
    >
      {isStyles ? `${count} ${texts.available} ${pluralize(first.name, count)}` : texts.customizable}
    </button>
  );
});

interface CellTagsProps {
  tags?: string[];
  withoutTooltips?: boolean;
}

/**
 * Tooltips show the names of the tags. For keyboard users, one tooltip shows them all: a tab stop per tag would make the
 * way through a list very long.
 */
export const CellTags = observer(function CellTags({ tags, withoutTooltips }: CellTagsProps) {
  const { tagsService } = useServices();
  const visibleTags = tagsService.getTagsMatchingConfigTags(tags);
  if (!visibleTags.length) return null;
  const names = visibleTags.map((id) => tagsService.getName(id)).join(', ');
  return (
    <Tooltip content={names} repeatsName disabled={withoutTooltips}>
      <div
        className="product-cell-tags"
        role="img"
        aria-label={names}
        tabIndex={withoutTooltips ? undefined : 0}
        // Prevents the focus: a click or touch shows the name of a single tag.
        onMouseDown={(event) => event.preventDefault()}
      >
        {visibleTags.map((id) => (
          <Tooltip key={id} content={<TagName id={id} />} repeatsName disabled={withoutTooltips}>
            <TagStyle tag={id} tagLocation="productCell" />
          </Tooltip>
        ))}
      </div>
    </Tooltip>
  );
});

/** Buttons for lists and price alerts. Not shown on phones, for lack of space. */
export const CellActions = observer(function CellActions({
  product,
  isExternalRoutesDisabled,
  source,
}: {
  product: StoreProduct;
  isExternalRoutesDisabled?: boolean;
  source?: string;
}) {
  const { auth, config, mobileService } = useServices();
  if (mobileService.isMobile) return null;
  const hasAlerts = !config.disablePriceAlerts && !config.disablePriceAlertsOnProductCells;
  return (
    <div className="product-cell-actions">
      {!config.disableSaveForLaterLists && !product.product_config && (
        <AddToList toggleStyle="icon" products={[product]} isExternalRoutesDisabled={isExternalRoutesDisabled} />
      )}
      {hasAlerts && auth.user?.status !== 'trial' && <CellPriceAlert product={product} source={source} />}
    </div>
  );
});

function CellPriceAlert({ product, source }: { product: StoreProduct; source?: string }) {
  return <PriceAlertButton product={useCurrentPriceAlert(product)} small source={source} />;
}

/** Average rating by all shoppers. */
export const CellReviews = observer(function CellReviews({ product }: { product: StoreProduct }) {
  const { enabled, styles } = useServices().config.userReviews;
  const { average_rating, user_count } = product.product_rating ?? {};
  return (
    enabled && (
      <ProductRating
        ratingAverage={average_rating}
        ratingCount={user_count}
        showAverage={false}
        labelStyles={styles.productCell.label}
        ratingProps={styles.productCell.icons}
      />
    )
  );
});
