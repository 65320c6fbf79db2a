/*
 * Lets the shopper read and edit the note of an item and hands the edited item to the caller. The
 * device decides between a text that turns into a field on click and a field that is permanently
 * there. In both, typed text lives in local state until blur or unmount, and on phones at most
 * until the page is hidden; it is then compared and sent only if it has changed. The exported
 * helpers let another note editor share the disabled state, the unmount handling and the character
 * count.
 */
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

/** An item with an optional note for the picker. */
export type ItemWithNote = Pick<CartItem, 'comment' | 'product_config' | 'store_product'>;

export interface ProductCommentsProps<Item extends ItemWithNote> {
  item: Item;
  /** Called with the updated item after editing. */
  productCommentCallback: (item: Item) => void;
  /** Called after Enter in the phone's field. */
  finishedEditingNotes?: () => void;
  disableInput?: boolean;
}

/** Remaining characters at which the count is announced. */
const WARNING_THRESHOLD = 10;

/** Note of an item: on desktop a text with an edit button, on phones a permanent field. */
export const ProductComments = observer(function ProductComments<Item extends ItemWithNote>(
  props: ProductCommentsProps<Item>,
) {
  const { isMobile } = useServices().mobileService;
  return isMobile ? <PhoneNote {...props} /> : <DesktopNote {...props} />;
});

/** True if notes are disabled in general or for products with options. */
export function useIsNoteDisabled(item: ItemWithNote, disableInput = false) {
  const { disableInput: disabled, enableEditConfigurableItemComments } = useServices().config;
  const isFixed = !enableEditConfigurableItemComments && hasProductConfiguration(item);
  return disableInput || disabled?.item_comments === true || isFixed;
}

/** Runs the latest callback on unmount. */
export function useOnUnmount(run: () => void) {
  // The first effect has no dependency list, so it stores the callback after each render; the
  // second has an empty one, so its cleanup runs on unmount. Calling run directly there would use
  // the callback of the first render, with the text as it was then.
  const latest = useRef(run);
  useEffect(() => {
    latest.current = run;
  });
  useEffect(() => () => latest.current(), []);
}

/** Remaining characters; `undefined` without a visible limit. */
function useRemainingCharacters(note: string) {
  const { productNoteMaxLength: limit, showNoteCharLimit } = useServices().config;
  // A missing limit, a limit of 0 and an empty note all give undefined. With a limit of 200 and
  // 193 characters typed, 7 remain, which is within the warning threshold.
  return limit && showNoteCharLimit && note ? limit - note.length : undefined;
}

const DesktopNote = observer(function DesktopNote<Item extends ItemWithNote>({
  item,
  productCommentCallback,
  disableInput,
}: ProductCommentsProps<Item>) {
  const { analytics, config, lang } = useServices();
  const { click } = useAnalyticsProps();
  const name = plainText(item.store_product?.name);
  // An undefined state means reading, an object means editing. The note at opening is kept in it,
  // so a change that arrives from elsewhere meanwhile doesn't make an untouched text count as
  // edited.
  const [editing, setEditing] = useState<{ before: string; typed: string }>();
  const isDisabled = useIsNoteDisabled(item, disableInput);
  const { comment } = item;
  // Has to stay above the early return, since hooks must run in the same order on each render. It
  // saves an edit that is still open when the component goes away; finish is a hoisted
  // declaration, so it can be used here.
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
          aria-label={
            comment ? `${texts.aria.editItemNote} ${name}` : lang.templateAsString(texts.aria.addNoteTo, { item: name })
          }
          {...click('product add note button', 'click')}
          onClick={() => setEditing({ before: comment ?? '', typed: comment ?? '' })}
        >
          {comment ? texts.edit : texts.addANote}
        </Button>
      </p>
    );

  function finish({ before, typed }: NonNullable<typeof editing>) {
    // Leaves the editing state, so the unmount handler has nothing more to send after a regular
    // blur. The event below is logged even if the note is unchanged.
    setEditing(undefined);
    // Sending an unchanged note could overwrite a newer one from another device.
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

/** Shown and announced once few characters remain. */
export function RemainingCharacters({ item, note }: { item: ItemWithNote; note: string }) {
  const left = useRemainingCharacters(note);
  // The span is rendered even while empty, because the field refers to its id and a live region
  // should exist before its content changes. At 0 characters left, React still prints the 0.
  return (
    <span id={`remaining-character-count-${item.store_product?.id}`} className="note-room alert" aria-live="polite">
      {left !== undefined && left <= WARNING_THRESHOLD && left}
    </span>
  );
}

const PhoneNote = observer(function PhoneNote<Item extends ItemWithNote>(props: ProductCommentsProps<Item>) {
  const { item, productCommentCallback, finishedEditingNotes, disableInput } = props;
  const { analytics, config, lang } = useServices();
  // While this is undefined, the field follows item.comment. Emptying the field sets a string, not
  // undefined, so the saved note doesn't reappear while the shopper is typing.
  const [typed, setTyped] = useState<string>();
  const isDisabled = useIsNoteDisabled(item, disableInput);
  const note = typed ?? item.comment ?? '';
  const left = useRemainingCharacters(note);
  useOnUnmount(() => typed !== undefined && finish());
  // A phone may end a hidden page without another event.
  const saveIfHidden = useEffectEvent(() => typed !== undefined && document.visibilityState === 'hidden' && finish());
  // The listener is registered once; through the effect event it still sees the latest text and
  // item, which a plain closure from the first render wouldn't.
  useEffect(() => {
    const handleChange = () => saveIfHidden();
    document.addEventListener('visibilitychange', handleChange);
    return () => document.removeEventListener('visibilitychange', handleChange);
  }, []);

  function finish() {
    // Sending an unchanged note could overwrite a newer one from another device.
    if (note !== (item.comment ?? '')) productCommentCallback({ ...item, comment: note });
    analytics.logEvent('product save comment update', 'update');
    // Returns the field to item.comment and marks the text as handled, so hiding the page and then
    // unmounting doesn't send it twice.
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
