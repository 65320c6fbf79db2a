/*
 * Renders the descriptive part of a loaded product, from the title down to the loyalty points.
 * `ProductInfo` chooses the sections from the product record, the store config and the `isAddOn`
 * and `isModal` flags. Prices come from `ProductPriceBlock`, which also holds the cart controls of
 * a product without options; a product with options gets `ConfigurableProduct` instead. That
 * component reports its total through a callback into state kept here, and the mobile total line
 * reads it. The helper components fetch their services themselves and return null or drop sections
 * when there is nothing to show.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { linebreaks } from '../../../shared/filters/text';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { FontIcon } from '../../../shared/kit/Icon';
import { Markup } from '../../../shared/markup/Markup';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { PriceAlertButton } from '../../account/priceAlerts/PriceAlertButton';
import { TagName } from '../../filters/tags/TagName';
import { TagStyle } from '../../filters/tags/TagStyle';
import { AddToList } from '../../lists/saved/AddToList';
import { ProductPoints } from '../../loyalty/LoyaltyWidgets';
import { ConfigurableProduct } from '../options/ConfigurableProduct';
import { ProductRating } from '../ratings/ProductRating';
import { ProductRatingInput } from '../ratings/ProductRatingInput';
import { getAisle, getProductTitle, isPricedByOptions } from '../record/cellHelpers';
import { formatPrepTime, truncateDescription } from './formatProductDetails';
import type { LoadedProductProps } from './ProductDetails';
import { ProductPriceBlock } from './ProductPriceBlock';
import { texts } from './texts';

/** Title, rating, price, description, options and cart button of a product. */
export const ProductInfo = observer(function ProductInfo(props: LoadedProductProps & { onReviews: () => void }) {
  const { product, placement, isAddOn, isModal, item, onReviews, quantity } = props;
  const { auth, config, lang, mobileService, tagsService } = useServices();
  // Lives here because the total line stands outside `ConfigurableProduct`, which reports the
  // amount through `onTotalChange`. It stays 0 until the first report.
  const [total, setTotal] = useState(0);
  const { ext_data, product_config, size_string } = product;

  // A missing config, missing options and an empty list all count as no options.
  // `ProductPriceBlock` makes the opposite test on the same field before it shows its cart
  // controls, so the two tests must stay in step for a product to get one kind of control and not
  // both.
  const hasOptions = Boolean(product_config?.options?.length);
  const aisle = getAisle(product, config);
  // Only the product's tags that match configured ones are kept, so a product whose tags all fail
  // the match and which has no description gets no description block.
  const tags = tagsService.getTagsMatchingConfigTags(product.tags);
  // The dialog opens over a page that can have its own `h1`, so the title is one level lower
  // there.
  const Title = isModal ? 'h2' : 'h1';
  // The flags give three cases below. Without options, the alert and list buttons appear unless
  // the user's status is `trial`. With options on an add-on, there is just an alert. With options
  // otherwise, the lead time notice and the options form appear. The total line excludes add-ons
  // because the form that reports the total is not rendered for them.
  return (
    <div className="product-view-info">
      <Title className="product-view-title">
        <Markup html={getProductTitle(product, lang)} />
      </Title>
      {config.showRetailerReferenceCodeOnPdp && ext_data?.retailer_reference_code && (
        <p className="product-view-note">
          {texts.retailerReferenceCode} {ext_data.retailer_reference_code}
        </p>
      )}
      {size_string && <p className="product-view-note">{size_string}</p>}
      {mobileService.isMobile && isPricedByOptions(product_config) && !isAddOn && (
        <p>
          {texts.total} <strong>{formatCurrency(total)}</strong>
        </p>
      )}
      <ProductStars product={product} onReviews={onReviews} />
      <ProductPriceBlock {...props} />
      {aisle && (
        <p className="product-view-note">
          <FontIcon className="icon-pin" /> <Markup html={aisle} />
        </p>
      )}
      {(tags.length > 0 || product.description) && <ProductDescription product={product} tags={tags} />}
      {!hasOptions && auth.user?.status !== 'trial' && (
        <div className="product-view-actions">
          <PriceAlertButton product={product} source="pdp" />
          {!config.disableSaveForLaterLists && (
            <AddToList products={[product]} isExternalRoutesDisabled={placement.isExternalRoutesDisabled} />
          )}
        </div>
      )}
      {hasOptions && isAddOn && <Alert>{texts.addOnHasOptions}</Alert>}
      {hasOptions && !isAddOn && (
        <>
          <LeadTimeNotice product={product} />
          <ConfigurableProduct
            product={product}
            item={item}
            quantity={quantity}
            configType={product_config?.config_type}
            onTotalChange={setTotal}
          />
        </>
      )}
      <ProductPoints product={product} />
    </div>
  );
});

/**
 * Shows either the reviews summary as a button that calls `onReviews`, or an input for a plain
 * rating, or nothing.
 */
const ProductStars = observer(function ProductStars({
  product,
  onReviews,
}: {
  product: StoreProduct;
  onReviews: () => void;
}) {
  const { disableUserRating, userReviews } = useServices().config;
  // `disableUserRating` counts only while reviews are off. The styles are read after this return,
  // so a config with reviews off does not need them.
  if (!userReviews.enabled) return disableUserRating ? null : <ProductRatingInput product={product} />;
  // A product without ratings passes `undefined` for both values, and the button is still shown so
  // that the reviews can be opened.
  const { average_rating, user_count } = product.product_rating ?? {};
  const { icons, label } = userReviews.styles.pdp;
  return (
    <button type="button" className="product-view-stars" onClick={onReviews}>
      <ProductRating
        ratingAverage={average_rating}
        ratingCount={user_count}
        ratingProps={icons}
        labelStyles={label}
        clickable
      />
    </button>
  );
});

/**
 * Lists the matching tags above the description and collapses a long text behind a toggle. It is
 * also rendered for tags alone, when the text is empty.
 */
const ProductDescription = observer(function ProductDescription({
  product,
  tags,
}: {
  product: StoreProduct;
  tags: string[];
}) {
  const { config, mobileService } = useServices();
  const { desktopLimit, mobileLimit } = config.productDetailsDescription;
  const [isOpen, setOpen] = useState(false);
  // The default matters for a product that has tags but no description, because
  // `truncateDescription` reads the length of the text.
  const { description = '' } = product;
  // `undefined` means that the text fits, which also removes the toggle. A text exactly as long as
  // the limit is already truncated: with a limit of 5, "12345" becomes "12345...". The cut is made
  // before `linebreaks` runs, so the limit counts characters of the raw description.
  const truncated = truncateDescription(description, mobileService.isMobile ? mobileLimit : desktopLimit);
  // The toggle depends on `truncated` and not on `isOpen`, so it remains after opening and can
  // collapse the text again. Its `aria-controls` must match the id of the paragraph.
  return (
    <div className="product-view-description">
      {tags.length > 0 && (
        <ul>
          {tags.map((tag) => (
            <li key={tag}>
              <TagStyle tag={tag} tagLocation="pdp" aria-hidden /> <TagName id={tag} />
            </li>
          ))}
        </ul>
      )}
      <p id="product-description-text">
        <Markup html={linebreaks(truncated && !isOpen ? truncated : description)} />
      </p>
      {truncated && (
        <Button
          variant="link"
          aria-expanded={isOpen}
          aria-controls="product-description-text"
          onClick={() => setOpen(!isOpen)}
        >
          {isOpen ? texts.showLess : texts.showMore}
        </Button>
      )}
    </div>
  );
});

/** Warning that the reserved timeslot is too early for the product's preparation time. */
const LeadTimeNotice = observer(function LeadTimeNotice({ product }: { product: StoreProduct }) {
  const { auth, lang, reservationService } = useServices();
  const { prepTime, prepTimeUnavailableTimeslotMessage, unavailableWithYourTimeslot } = texts;
  // An empty string when the lead time is missing or 0, which suppresses the notice below.
  const time = formatPrepTime(product, lang);
  // Shoppers with the `instore` intent do not get the notice, whatever the reservation service
  // answers.
  const isTooEarly = reservationService.shouldShowLeadTimeAlert(product) && auth.user?.context?.intent !== 'instore';
  if (!time || !isTooEarly) return null;
  return (
    <Alert>
      <strong>{unavailableWithYourTimeslot}</strong>
      <br />
      {prepTime}: {time}
      <br />
      {prepTimeUnavailableTimeslotMessage}
    </Alert>
  );
});
