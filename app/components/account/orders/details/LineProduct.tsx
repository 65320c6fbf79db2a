/*
 * Renders an ordered product either as a button that opens its details or as plain text. Both
 * variants share the same image and description and put the chosen options after them. OrderLine
 * uses it for the ordered item as well as for its substitute.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { Image } from '../../../../shared/kit/Image';
import { Markup } from '../../../../shared/markup/Markup';
import type { OrderItem } from '../../../../shared/records/order';
import { useServices } from '../../../../shell/services';
import { ChosenOptions } from '../../../product/options/ChosenOptions';

interface LineProductProps {
  item: OrderItem;
  /** Opens the product details on click. */
  hasDetails: boolean;
  /** Analytics category of the click. */
  category?: string;
}

/** Image, name and selected options of an ordered product. */
export const LineProduct = observer(function LineProduct({ item, hasDetails, category }: LineProductProps) {
  const { cartService, config, imageURLService, productDetailsModal } = useServices();
  const { click } = useAnalyticsProps();
  const { store_product: product } = item;
  // The image has an empty `alt` because the description beside it already names the product.
  const content = (
    <>
      <Image src={imageURLService.getProductImageURL(item, 'small')} alt="" />
      <span>
        <Markup html={cartService.getItemDescription(item)} />
      </span>
    </>
  );
  // Outside of the button, because an uploaded image has its own button.
  const options = item.product_config && <ChosenOptions item={item} />;
  // Without a store product there is no id to open, so the line stays plain text even if
  // `hasDetails` is true.
  if (!product || !hasDetails)
    return (
      <>
        <span className="line-product">{content}</span>
        {options}
      </>
    );
  const location = config.analyticsSourceKeys.orderHistory;
  // A missing `category` spreads nothing into the button. `onClick` comes after the spread, so it
  // would win over a handler of the same name from there.
  return (
    <>
      <button
        type="button"
        className="line-product"
        {...(category && click(category, 'click'))}
        onClick={() => productDetailsModal.open(product.id, { location })}
      >
        {content}
      </button>
      {options}
    </>
  );
});
