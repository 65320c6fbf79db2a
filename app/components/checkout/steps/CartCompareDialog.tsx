/*
 * Compares the number of cart entries with the number seen before and shows an alert about the
 * difference until the shopper dismisses it. A ref holds the last length, and the state holds the
 * difference, where 0 hides the alert.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { pluralize } from '../../../shared/filters/text';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import type { CartItem } from '../../../shared/records/cart';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** Says how many items were added or removed while the checkout is open. */
export const CartCompareDialog = observer(function CartCompareDialog({ items }: { items: readonly CartItem[] }) {
  const { lang } = useServices();
  const [cartLengthDiff, setDiff] = useState(0);
  const previousLength = useRef(items.length);
  useEffect(() => {
    // The first run finds equal lengths. Going from 3 entries to 5 gives 2, and then to 4 gives
    // -1, which replaces the 2 instead of being added to it. A new quantity of the same entry
    // doesn't change the length.
    const difference = items.length - previousLength.current;
    previousLength.current = items.length;
    if (difference) setDiff(difference);
  }, [items.length]);
  if (!cartLengthDiff) return null;
  const changeSize = Math.abs(cartLengthDiff);
  return (
    <Alert type="success" live>
      <strong>{texts.cartUpdated}</strong>{' '}
      {lang.templateAsString(texts.cartUpdateMessage, {
        changeSize,
        item: pluralize(texts.item, changeSize),
        changeType: cartLengthDiff > 0 ? texts.addedTo : texts.removedFrom,
      })}{' '}
      <Button variant="link" onClick={() => setDiff(0)}>
        {texts.dismiss}
      </Button>
    </Alert>
  );
});
