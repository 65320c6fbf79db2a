/*
 * Lets the shopper edit the order note and allow substitutions for the whole cart in one view.
 * Changes are handed to `review` as they are made: the note when its field loses the focus, the
 * switch on each toggle. "Done" therefore has nothing to submit and only clears the flag in
 * `cartService`, which `MobileFulfillment` also reads.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { Switch } from '../../../shared/kit/Checkbox';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../../cart/core/cartReview';
import './NotesEditor.css';
import { OrderNote } from './OrderNote';
import { texts } from './texts';

/** Phones only: view for the order note and substitutions. */
export const NotesEditor = observer(function NotesEditor({ review }: { review: CartReview }) {
  const { cartService, config } = useServices();
  const { click } = useAnalyticsProps();

  // In light mode, the heading and the switch for substitutions both drop out, which leaves the
  // note as the only setting.
  return (
    <section className="notes-editor">
      <h1>{review.inEComLightMode ? texts.editNotes : texts.editNotesOnSubstitution}</h1>
      {config.enableOrderNotes && (
        <OrderNote
          label={texts.addOrderNoteLabel}
          placeholder={texts.addOrderNote}
          rows={1}
          onSave={(note) => void review.saveNote(note)}
        />
      )}
      {!review.inEComLightMode && (
        <Switch
          labelText={texts.allowSubstitutionCart}
          aria-label={texts.substitutionForAllItems}
          checked={review.allowAllSubstitutions}
          onChange={() => void review.toggleAllowAllSubstitutions()}
          {...click('cart allow all substitutions checkbox', 'click')}
        />
      )}
      <div className="checkout-bottom">
        <Button
          size="large"
          onClick={() => {
            // Pressing the button has already blurred the note field, so a changed note is passed
            // to `saveNote` before the view closes.
            cartService.isSubstitutionNotesOpen = false;
          }}
        >
          {texts.done}
        </Button>
      </div>
    </section>
  );
});
