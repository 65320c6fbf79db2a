import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { blurOnEnter, onEnterKey } from '../../../shared/hooks/focus';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import { TextField } from '../../../shared/kit/TextField';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import { plainText } from '../../../shared/markup/plainText';
import type { CartItem } from '../../../shared/records/cart';
import { useServices } from '../../../shell/services';
import { hasProductConfiguration } from '../core/cartItems';
import './controls.css';
import { texts } from './texts';

/** An item that may have a note for whoever picks it. */
export type ItemWithNote = Pick<CartItem, 'comment' | 'product_config' | 'store_product'>;

export interface ProductCommentsProps<Item extends ItemWithNote> {
  item: Item;
  /** Given the item with its new note, once the shopper has finished it. */
  productCommentCallback: (item: Item) => void;
  /** Enter was pressed in the phone's field. */
  finishedEditingNotes?: () => void;
  disableInput?: boolean;
}

/** The last characters are counted aloud. */
const WARNING_THRESHOLD = 10;

/** The note of an item: on desktop computers a text with a button to edit it, on phones a field that is always there. */
export const ProductComments = observer(function ProductComments<Item extends ItemWithNote>(
  props: ProductCommentsProps<Item>,
) {
  const { isMobile } = useServices().mobileService;
  return isMobile ? <PhoneNote {...props} /> : <DesktopNote {...props} />;
});

/** Notes can be switched off altogether, or for products with options. */
export function useIsNoteDisabled(item: ItemWithNote, disableInput = false) {
  const { disableInput: disabled, enableEditConfigurableItemComments } = useServices().config;
  const isFixed = !enableEditConfigurableItemComments && hasProductConfiguration(item);
  return disableInput || disabled?.item_comments === true || isFixed;
}

/** Runs when the page or the panel with the note goes away. */
export function useOnUnmount(run: () => void) {
  const latest = useRef(run);
  useEffect(() => {
    latest.current = run;
  });
  useEffect(() => () => latest.current(), []);
}

/** How many characters are left, where a limit is set and shown. */
function useRemainingCharacters(note: string) {
  const { productNoteMaxLength: limit, showNoteCharLimit } = useServices().config;
  return limit && showNoteCharLimit && note ? limit - note.length : undefined;
}

const DesktopNote = observer(function DesktopNote<Item extends ItemWithNote>({
  item,
  productCommentCallback,
  disableInput,
}: ProductCommentsProps<Item>) {
  const { analytics, config } = useServices();
  const { click } = useAnalyticsProps();
  const [editing, setEditing] = useState<{ before: string; typed: string }>();
  const isDisabled = useIsNoteDisabled(item, disableInput);
  const { comment } = item;
  useOnUnmount(() => editing && finish(editing));

  if (!editing)
    return (
      <p className="product-comments">
        {comment && <span className="product-note">{comment}</span>}
        <Button
          variant="link"
          size="small"
          iconBefore="icon-note"
          disabled={isDisabled}
          title={comment ? texts.aria.editItemNote : texts.aria.addItemNote}
          {...click('product add note button', 'click')}
          onClick={() => setEditing({ before: comment ?? '', typed: comment ?? '' })}
        >
          {comment ? texts.edit : texts.addANote}
        </Button>
      </p>
    );

  function finish({ before, typed }: NonNullable<typeof editing>) {
    setEditing(undefined);
    // Untouched, it would write over one that another device has written meanwhile.
    if (typed !== before) productCommentCallback({ ...item, comment: typed });
    analytics.logEvent('product save comment update', 'blur');
  }

  return (
    <div className="product-comments">
      <TextField
        autoFocus
        size="small"
        label={texts.addANote}
        aria-label={texts.aria.itemNotes}
        aria-describedby={`remaining-character-count-${item.store_product?.id}`}
        maxLength={config.productNoteMaxLength ?? undefined}
        value={editing.typed}
        onChange={({ target }) => setEditing({ ...editing, typed: target.value })}
        {...blurOnEnter}
        onBlur={() => finish(editing)}
      />
      <RemainingCharacters item={item} note={editing.typed} />
    </div>
  );
});

/** Heard, and seen, once little room is left. */
export function RemainingCharacters({ item, note }: { item: ItemWithNote; note: string }) {
  const left = useRemainingCharacters(note);
  return (
    <span id={`remaining-character-count-${item.store_product?.id}`} className="note-room alert" aria-live="polite">
      {left !== undefined && left <= WARNING_THRESHOLD && left}
    </span>
  );
}

const PhoneNote = observer(function PhoneNote<Item extends ItemWithNote>(props: ProductCommentsProps<Item>) {
  const { item, productCommentCallback, finishedEditingNotes, disableInput } = props;
  const { analytics, config, lang } = useServices();
  const [typed, setTyped] = useState<string>();
  const isDisabled = useIsNoteDisabled(item, disableInput);
  const note = typed ?? item.comment ?? '';
  const left = useRemainingCharacters(note);
  useOnUnmount(() => typed !== undefined && finish());
  // Once it is out of sight, a phone may end the shop without a word.
  const saveIfHidden = useEffectEvent(() => typed !== undefined && document.visibilityState === 'hidden' && finish());
  useEffect(() => {
    const follow = () => saveIfHidden();
    document.addEventListener('visibilitychange', follow);
    return () => document.removeEventListener('visibilitychange', follow);
  }, []);

  function finish() {
    // Untouched, it would write over one that another device has written meanwhile.
    if (note !== (item.comment ?? '')) productCommentCallback({ ...item, comment: note });
    analytics.logEvent('product save comment update', 'update');
    setTyped(undefined);
  }

  return (
    <div className="product-comments">
      <TextField
        size="small"
        label={
          <>
            <FontIcon className="icon-note" /> {texts.addANote}
          </>
        }
        aria-label={lang.templateAsString(texts.aria.addNoteTo, { item: plainText(item.store_product?.name) })}
        placeholder={`${texts.addANote}...`}
        maxLength={config.productNoteMaxLength ?? undefined}
        disabled={isDisabled}
        value={note}
        onChange={(event) => setTyped(event.target.value)}
        {...onEnterKey(() => finishedEditingNotes?.())}
        onBlur={finish}
      />
      {left !== undefined && (
        <span className={`note-room ${left <= WARNING_THRESHOLD ? 'alert' : ''}`}>
          {left} <VisuallyHidden>{texts.charactersRemaining}</VisuallyHidden>
        </span>
      )}
    </div>
  );
});
