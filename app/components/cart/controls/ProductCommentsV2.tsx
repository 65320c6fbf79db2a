import { observer } from 'mobx-react-lite';
import { type KeyboardEvent, useEffect, useEffectEvent, useRef, useState } from 'react';
import { blurOnEnter } from '../../../shared/hooks/focus';
import { Button } from '../../../shared/kit/Button';
import { TextArea } from '../../../shared/kit/TextArea';
import { useServices } from '../../../shell/services';
import { getEditedOrderId } from '../core/optimisticList';
import {
  type ItemWithNote,
  type ProductCommentsProps,
  RemainingCharacters,
  useIsNoteDisabled,
  useOnUnmount,
} from './ProductComments';
import './controls.css';
import { texts } from './texts';

interface ProductCommentsV2Props<Item extends ItemWithNote>
  extends Omit<ProductCommentsProps<Item>, 'finishedEditingNotes'> {
  /** Called with true if the focus should return to the button that has opened the editor. */
  onClose: (returnsFocus: boolean) => void;
}

/**
 * Editor for the note of an item, used by the side cart with `oneCart.enabled`. All other pages use `ProductComments`.
 * Text that was neither saved nor cancelled is saved on unmount and after a click outside.
 */
export const ProductCommentsV2 = observer(function ProductCommentsV2<Item extends ItemWithNote>(
  props: ProductCommentsV2Props<Item>,
) {
  const { item, productCommentCallback, onClose, disableInput } = props;
  const { analytics, cartStoreService: cart, config } = useServices();
  // State at opening: another device may change the note, or replace the cart with a placed order.
  const [before] = useState({ note: item.comment ?? '', order: getEditedOrderId(cart.fields) });
  const [note, setNote] = useState(before.note);
  const isDisabled = useIsNoteDisabled(item, disableInput);
  const isClosed = useRef(false);
  const isUnsaved = () => note !== before.note && getEditedOrderId(cart.fields) === before.order;

  function close(returnsFocus = true) {
    isClosed.current = true;
    onClose(returnsFocus);
  }

  function save(returnsFocus = true) {
    // Sending an unchanged note could overwrite a newer one from another device.
    if (note !== before.note) productCommentCallback({ ...item, comment: note });
    close(returnsFocus);
    analytics.logEvent('product save comment update', 'blur');
  }

  const saveOnOutsideClick = useEffectEvent(({ target }: MouseEvent) => {
    if (isUnsaved() && !(target as Element).closest('.product-comments-v2, .side-cart-item')) save(false);
  });
  useEffect(() => {
    const handleClick = (event: MouseEvent) => saveOnOutsideClick(event);
    document.addEventListener('click', handleClick, true);
    return () => document.removeEventListener('click', handleClick, true);
  }, []);

  useOnUnmount(() => isUnsaved() && !isClosed.current && productCommentCallback({ ...item, comment: note }));

  function remove() {
    close();
    productCommentCallback({ ...item, comment: '' });
  }

  function closeOnEscape(event: KeyboardEvent) {
    if (event.key !== 'Escape') return;
    // Otherwise the cart would close, too.
    event.preventDefault();
    close();
  }

  return (
    <fieldset className="product-comments-v2" aria-label={texts.aria.itemNotes} onKeyDown={closeOnEscape}>
      <TextArea
        autoFocus
        rows={2}
        label={texts.aria.itemNotes}
        hideLabel
        placeholder={texts.addANote}
        aria-describedby={`remaining-character-count-${item.store_product?.id}`}
        maxLength={config.productNoteMaxLength ?? undefined}
        disabled={isDisabled}
        value={note}
        onChange={(event) => setNote(event.target.value)}
        {...blurOnEnter}
      />
      <RemainingCharacters item={item} note={note} />
      <div className="note-buttons">
        <Button size="small" disabled={isDisabled} onClick={() => save()}>
          {texts.saveNote}
        </Button>
        <Button size="small" variant="plain" onClick={() => close()}>
          {texts.cancel}
        </Button>
        {(item.comment || note) && (
          <Button size="small" variant="plain" disabled={isDisabled} onClick={remove}>
            {texts.removeNote}
          </Button>
        )}
      </div>
    </fieldset>
  );
});
