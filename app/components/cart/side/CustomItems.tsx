/*
 * Lists the free-text entries of the cart together with a way to add more. The phone layout gets a
 * sheet for adding and checkbox rows, while the other layout gets an inline form and rows with
 * delete and search buttons. `CustomItems` reads the entries from `cartService`, but removal goes
 * through the `review` passed down to the rows, which the inline form also hands to its hook.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { TextField } from '../../../shared/kit/TextField';
import type { CartItem } from '../../../shared/records/cart';
import { useServices } from '../../../shell/services';
import { AddCustomSheet } from '../../lists/review/AddCustomSheet';
import { ItemCheckbox } from '../../lists/review/ItemCheckbox';
import { useCustomItemForm } from '../../lists/review/useCustomItemForm';
import { useFocusOnRemoval } from '../controls/useFocusOnRemoval';
import type { CartReview } from '../core/cartReview';
import { texts } from './texts';

/** Free-text items of the in-store list. */
export const CustomItems = observer(function CustomItems({ review }: { review: CartReview }) {
  const { cartService, mobileService } = useServices();
  // Entries with quantity 0 are dropped here, so a list that holds nothing else also loses its
  // heading.
  const items = cartService.getCustomItems().filter(({ quantity }) => quantity > 0);
  return (
    <>
      {mobileService.isMobile ? <AddCustomSheet className="add-custom-item" /> : <AddCustomForm review={review} />}
      {items.length > 0 && (
        <section className="side-cart-group">
          <h3>{texts.customItems}</h3>
          <ul>
            {items.map((item) => (
              <CustomItem key={item.pseudo_product?.name} item={item} review={review} />
            ))}
          </ul>
        </section>
      )}
    </>
  );
});

const CustomItem = observer(function CustomItem({ item, review }: { item: CartItem; review: CartReview }) {
  const { lang, mobileService, rootScope } = useServices();
  const { click } = useAnalyticsProps();
  // The initializer runs once, when the row mounts. If order edit mode starts or ends later, this
  // row keeps its first value, and with it the decision whether the delete button gets analytics
  // props.
  const [wasModifyingOrder] = useState(() => rootScope.modifyingOrder);
  // Has to stay above the phone branch, because hooks must run in the same order on each render.
  // The phone row doesn't attach the ref.
  const row = useFocusOnRemoval<HTMLLIElement>();
  const name = item.pseudo_product?.name ?? '';

  if (mobileService.isMobile)
    return (
      <li className="custom-item">
        <ItemCheckbox item={item} name={name} showName />
      </li>
    );
  return (
    <li ref={row} className="custom-item">
      <Button
        variant="plain"
        round
        iconBefore="icon-delete"
        aria-label={lang.templateAsString(texts.aria.removeItemFromCart, { item: name })}
        {...(!wasModifyingOrder && click('side cart delete custom item button', 'click'))}
        onClick={() => review.removeItem(item)}
      />
      <ButtonLink
        variant="plain"
        round
        iconBefore="icon-search"
        to="main.search"
        params={{ search_term: name }}
        aria-label={`${texts.aria.search} ${name}`}
        {...click('side cart search custom item button', 'click')}
      />
      {name}
    </li>
  );
});

const AddCustomForm = observer(function AddCustomForm({ review }: { review: CartReview }) {
  // The hook returns ready-made props for both the input and the form element, so the form has no
  // state or submit handler of its own.
  const { field, form } = useCustomItemForm(review);
  return (
    <form className="custom-item-form" {...form}>
      <TextField
        label={texts.customItem}
        aria-label={texts.aria.typeInAnItem}
        placeholder={`${texts.aria.typeInAnItem}...`}
        {...field}
      />
      <Button type="submit">{texts.add}</Button>
    </form>
  );
});
