/*
 * Draws one product of the substitutions table: remove button, link to the details, the choice
 * whether a substitute is allowed, and a note. Changes go through the shared `ItemComments` by the
 * comment's id, and as an observer the component draws again when observed data change. The choice
 * and the note are built first and then placed according to `isMobile`.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { Checkbox, Switch } from '../../../shared/kit/Checkbox';
import { Image } from '../../../shared/kit/Image';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import type { ItemComment } from '../../../shared/records/itemComment';
import { useServices } from '../../../shell/services';
import { ProductComments } from '../../cart/controls/ProductComments';
import { useFocusOnRemoval } from '../../cart/controls/useFocusOnRemoval';
import { getProductLabel } from '../../product/record/products';
import { ItemComments } from './itemComments';
import { texts } from './texts';

/** Substitution setting and note of a product. On phones the note has its own row. */
export const ItemCommentRows = observer(function ItemCommentRows({ comment }: { comment: ItemComment }) {
  const { config, get, imageURLService, mobileService, productDetailsModal } = useServices();
  const itemComments = get(ItemComments);
  const { click } = useAnalyticsProps();
  const { isMobile } = mobileService;
  const row = useFocusOnRemoval<HTMLDivElement>();
  const { allow_sub, id, store_product: product } = comment;
  const name = getProductLabel(product);
  // Takes only the fields that change, such as `{ allow_sub: false }`, so the choice and the note
  // are saved independently. A failure is swallowed at this point, because the event handlers
  // don't wait for the result.
  const save = (changes: Partial<ItemComment>) => void itemComments.updateItemComment(id, changes).catch(() => {});

  // Both controls take the same props, so one piece of markup serves either.
  const Choice = isMobile ? Switch : Checkbox;
  // The product's name is in the label in both cases, since a screen reader would otherwise meet
  // the same words in each row. On phones the whole label is hidden from view; elsewhere the
  // question is visible and only the name is hidden.
  const choice = (
    <Choice
      labelText={
        isMobile ? (
          <VisuallyHidden>
            {texts.allowSubstitution} {name}
          </VisuallyHidden>
        ) : (
          <>
            {texts.allowQuestion}?<VisuallyHidden> {name}</VisuallyHidden>
          </>
        )
      }
      checked={allow_sub}
      onChange={({ target }) => save({ allow_sub: target.checked })}
      {...click('cart product substitution checkbox', 'click')}
    />
  );
  // `ProductComments` gets the record in the shape of a cart item, with `product_config` set to
  // null. A note that comes back without text is saved as an empty string, so that clearing it
  // reaches the store as a change.
  const note = (
    <ProductComments
      item={{ ...comment, product_config: null }}
      productCommentCallback={(item) => save({ comment: item.comment ?? '' })}
    />
  );

  // A fragment, because on phones two table rows are returned; the second spans both columns. `||
  // undefined` makes React leave the data attributes out instead of writing "false", which a style
  // rule for the mere attribute would still match.
  return (
    <>
      <tr data-has-note={isMobile || undefined}>
        <td>
          <div ref={row} className="substitution-product">
            <Button
              variant="plain"
              round
              iconBefore="icon-close"
              aria-label={`${texts.remove} ${name}`}
              onClick={() => void itemComments.deleteItemComment(id).catch(() => {})}
              {...click('substitution delete button', 'click')}
            />
            <button
              type="button"
              data-unavailable={!product.status || undefined}
              onClick={() =>
                productDetailsModal.open(product.id, { location: config.analyticsSourceKeys.substitutions })
              }
              {...click('cart product link', 'click')}
            >
              <Image src={imageURLService.getProductImageURL(comment, 'small')} alt="" />
              <span>
                {name}
                {!product.status && <em>{texts.outOfStock}</em>}
              </span>
            </button>
          </div>
          {!isMobile && note}
        </td>
        <td>{choice}</td>
      </tr>
      {isMobile && (
        <tr>
          <td colSpan={2}>{note}</td>
        </tr>
      )}
    </>
  );
});
