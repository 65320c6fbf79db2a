/*
 * Lists the custom items that have a quantity above 0, and renders nothing if there are none. Each
 * row can be deleted through the shared `review`, and online it also links to a product search for
 * its name. Phones add a checkbox while online and delete at once; elsewhere a confirmation comes
 * first.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import type { CartItem } from '../../../shared/records/cart';
import { useServices } from '../../../shell/services';
import { RemoveConfirmation } from '../../cart/controls/RemoveConfirmation';
import { useFocusOnRemoval } from '../../cart/controls/useFocusOnRemoval';
import type { CartReview } from '../../cart/core/cartReview';
import { ItemCheckbox } from './ItemCheckbox';
import { texts } from './texts';

/** Free-text items of the in-store list. */
export const CustomLines = observer(function CustomLines(props: { review: CartReview; isOffline: boolean }) {
  const { cartService } = useServices();
  // The name serves as the React key of a row, so names have to be unique among these items.
  const items = cartService.getCustomItems().filter(({ quantity }) => quantity > 0);
  return (
    items.length > 0 && (
      <section>
        <h2>{texts.customItems}</h2>
        <ul>
          {items.map((item) => (
            <CustomLine key={item.pseudo_product?.name} item={item} {...props} />
          ))}
        </ul>
      </section>
    )
  );
});

interface CustomLineProps {
  item: CartItem;
  review: CartReview;
  isOffline: boolean;
}

const CustomLine = observer(function CustomLine({ item, review, isOffline }: CustomLineProps) {
  const { mobileService } = useServices();
  const { click } = useAnalyticsProps();
  // While true, the confirmation takes the place of the search and delete buttons, and cancelling
  // brings them back. Phones don't set it.
  const [isConfirming, setConfirming] = useState(false);
  const row = useFocusOnRemoval<HTMLLIElement>();
  const { isMobile } = mobileService;
  // Used for the label, the search term and the accessible name of the delete button, so a missing
  // name becomes empty text.
  const name = item.pseudo_product?.name ?? '';
  const remove = () => review.removeItem(item);
  // `|| undefined` keeps the attribute off unchecked rows. React would write false as the text
  // "false", which a `[data-checked]` selector also matches.
  return (
    <li ref={row} className="custom-line" data-checked={(isMobile && item.checked) || undefined}>
      {isMobile && !isOffline && <ItemCheckbox item={item} name={name} />}
      <span className="custom-line-name">{name}</span>
      {isConfirming ? (
        <RemoveConfirmation analyticsName="list custom item" onCancel={() => setConfirming(false)} onRemove={remove} />
      ) : (
        <div className="item-controls">
          {!isOffline && (
            <ButtonLink
              variant="link"
              size="small"
              to="main.search"
              params={{ search_term: name }}
              {...click('list search custom item button', 'click')}
            >
              {texts.searchThisProduct}
            </ButtonLink>
          )}
          <Button
            variant="plain"
            size="small"
            round
            iconBefore="icon-delete"
            aria-label={`${texts.aria.deleteListItem} ${name}`}
            {...click('list product delete button', 'click')}
            onClick={isMobile ? remove : () => setConfirming(true)}
          />
        </div>
      )}
    </li>
  );
});
