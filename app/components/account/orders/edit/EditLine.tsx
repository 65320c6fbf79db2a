/*
 * Renders one line of the order editor as a table row. The row gets a line number, looks the line
 * up in `edit.lines` and sends changes back to methods of the same object. Removal takes two
 * steps: the remove button requests it, then a question inside the row cancels it or carries it
 * out, and the focus moves to a remaining row. On phones the notes mode shows notes and
 * substitutions, and the normal mode shows prices and quantities.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { Button } from '../../../../shared/kit/Button';
import { Checkbox, Switch } from '../../../../shared/kit/Checkbox';
import { formatCurrency } from '../../../../shared/kit/currency';
import { FontIcon } from '../../../../shared/kit/Icon';
import { VisuallyHidden } from '../../../../shared/kit/VisuallyHidden';
import type { OrderItem } from '../../../../shared/records/order';
import { useServices } from '../../../../shell/services';
import { ModifyQuantity } from '../../../cart/controls/ModifyQuantity';
import { ProductComments } from '../../../cart/controls/ProductComments';
import { ReasonTooltip } from '../../../cart/controls/ReasonTooltip';
import { ProductPoints } from '../../../loyalty/LoyaltyWidgets';
import { getItemLabel } from '../../../product/options/configurationText';
import { ProductPrices } from '../../../product/prices/ProductPrices';
import { LineProduct } from '../details/LineProduct';
import { isOutOfStock } from '../details/orderItems';
import type { ModifiedLines } from './modifiedLines';
import type { OrderEdit } from './orderEdit';
import { texts } from './texts';

interface EditLineProps {
  edit: OrderEdit;
  /**
   * The line is looked up with this number on each render, so the row doesn't keep an item object
   * of its own.
   */
  number: string;
  /**
   * Leaves out the price, quantity and total cells on every device. The check for phones applies
   * only to the notes and the substitution cell.
   */
  isEditingNotes: boolean;
}

interface LineProps {
  lines: ModifiedLines;
  item: OrderItem;
}

/** An editable line of the order. */
export const EditLine = observer(function EditLine({ edit, number, isEditingNotes }: EditLineProps) {
  const { config, lang, mobileService } = useServices();
  const { isMobile } = mobileService;
  const { lines } = edit;
  const item = lines.getLine(number);
  const product = item?.store_product;
  // A line that is no longer found, or has no product, gets no row. The code below relies on both
  // being present.
  if (!item || !product) return null;
  // Being out of stock replaces the note field and disables the substitution control. It doesn't
  // disable the remove button, so the line can still be taken out.
  const isInStock = !isOutOfStock(item, config);
  const isConfirmingRemoval = lines.isConfirmingRemoval(item);
  const name = getItemLabel(item);
  // This is `false` for a product that is out of stock, so the cell shows no note field for it in
  // the notes mode on phones.
  const note = isInStock && (
    <ProductComments item={item} productCommentCallback={(changedItem) => lines.updateItemComment(changedItem)} />
  );
  return (
    <tr className="edit-line">
      <td className="edit-remove">
        <Button
          variant="plain"
          round
          size="small"
          iconBefore="icon-delete"
          disabled={isConfirmingRemoval}
          aria-label={lang.templateAsString(texts.aria.removeItemFromCart, { item: name })}
          onClick={() => lines.requestRemoval(item)}
        />
      </td>
      <td className="edit-product">
        <LineProduct item={item} hasDetails={false} />
        {isConfirmingRemoval && <RemovalConfirmation lines={lines} item={item} />}
        {!isMobile && (isInStock ? note : <OutOfStock />)}
        {isMobile && (isEditingNotes ? note : !isInStock && <OutOfStock />)}
      </td>
      {(!isMobile || isEditingNotes) && (
        <td className="edit-substitution">
          <Substitution lines={lines} item={item} isDisabled={isConfirmingRemoval || !isInStock} />
        </td>
      )}
      {!isEditingNotes && (
        <>
          <td className="edit-price">
            <ProductPrices product={product} unitPrice={item.unit_price} inline />
            {edit.idsWithOffer.has(String(item.id)) && (
              <FontIcon className="icon-coupon edit-offer" label={texts.offers} />
            )}
            <ProductPoints product={product} />
          </td>
          <td className="edit-quantity">
            <ModifyQuantity
              item={item}
              includeZero
              analyticsName="cart product"
              disableInput={isConfirmingRemoval}
              incrementFn={() => lines.incrementItem(item)}
              decrementFn={() => lines.decrementItem(item)}
              onUpdate={(quantity) => lines.updateItemQuantity(item, quantity)}
            />
          </td>
          <td className="edit-total">{formatCurrency(item.sub_total ?? 0)}</td>
        </>
      )}
    </tr>
  );
});

const RemovalConfirmation = observer(function RemovalConfirmation({ lines, item }: LineProps) {
  const { lang } = useServices();
  const question = useRef<HTMLParagraphElement>(null);
  const row = useRef<Element | null>(null);
  // Runs once, when the question appears. The remove button that was just clicked is disabled from
  // then on, so the focus moves to the question, which can take it because of its `tabIndex`. The
  // row is stored for the buttons below.
  useEffect(() => {
    question.current?.focus();
    row.current = question.current?.closest('tr') ?? null;
  }, []);
  const values = { item: getItemLabel(item) };

  /** Ends the confirmation and focuses the remove button of `focusedRow`. */
  function endConfirmation(run: (item: OrderItem) => void, focusedRow: Element | null | undefined) {
    run(item);
    // The timer lets React render the end of the confirmation first. Until then the remove button
    // of a cancelled row is still disabled and can't take the focus. Without a row nothing is
    // focused.
    setTimeout(() => focusedRow?.querySelector<HTMLElement>('.edit-remove button')?.focus());
  }

  return (
    <div className="edit-question">
      <p ref={question} tabIndex={-1}>
        <VisuallyHidden>{lang.templateAsString(texts.aria.removeItemFromCartConfirmation, values)}</VisuallyHidden>
        <span aria-hidden="true">{texts.wantToRemove}</span>
      </p>
      <Button
        variant="outline"
        size="small"
        onClick={() => endConfirmation((current) => lines.cancelRemoveItem(current), row.current)}
      >
        {texts.cancel}
      </Button>
      <Button
        size="small"
        onClick={() => {
          // Read before the removal, while this row is still in the document and has an index.
          const rows = [...document.querySelectorAll('.edit-line')];
          const index = rows.indexOf(row.current as Element);
          // The focus goes to the next row, or to the previous one after the last. With three
          // rows, removing index 2 finds nothing at index 3 and takes index 1. For the only row
          // both are undefined, so the focus isn't moved.
          endConfirmation((current) => lines.removeItem(current), rows[index + 1] ?? rows[index - 1]);
        }}
      >
        {texts.remove}
      </Button>
    </div>
  );
});

const Substitution = observer(function Substitution({ lines, item, isDisabled }: LineProps & { isDisabled: boolean }) {
  const { lang, mobileService } = useServices();
  const Control = mobileService.isMobile ? Switch : Checkbox;
  const { allowQuestion, aria, substitute } = texts;
  const values = { substitute, product: getItemLabel(item) };
  // Only an exact `true` counts as checked, so a line without a value appears as not allowing
  // substitutions. The control is disabled by the row or by the rules of `lines`, whichever
  // applies.
  return (
    <Control
      size="small"
      checked={item.allow_substitutions === true}
      disabled={isDisabled || lines.isAllowSubstitutionsDisabled(item)}
      onChange={() => lines.toggleAllowSubstitutions(item)}
      // Starts with the visible text, for voice control.
      aria-label={`${allowQuestion}? ${lang.templateAsString(aria.substituteFor, values)}`}
      labelText={`${allowQuestion}?`}
    />
  );
});

/**
 * Takes the place of the note field. On phones it appears only outside the notes mode.
 */
const OutOfStock = observer(() => (
  <ReasonTooltip text={texts.outOfStockDescription}>
    {/* biome-ignore lint/a11y/noNoninteractiveTabindex: the focus shows the reason */}
    <span className="edit-out-of-stock" tabIndex={0}>
      {texts.outOfStock} <FontIcon className="icon-info" />
    </span>
  </ReasonTooltip>
));
