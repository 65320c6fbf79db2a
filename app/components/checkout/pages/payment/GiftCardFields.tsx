/*
 * Collects a gift card number and amount and passes them to `addGiftCard`. Only the unsent entry
 * and the busy flag are local state; the list below the form is derived from the cart payment
 * store on each render, so an added card appears through the store and not through this component.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useState } from 'react';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../../shared/kit/Button';
import { TextField } from '../../../../shared/kit/TextField';
import { useServices } from '../../../../shell/services';
import { CartPaymentStore } from '../../../payment/core/cartPayment';
import { GiftCardList } from '../../../payment/giftCards/GiftCardList';
import {
  addGiftCard,
  getAllowedLengths,
  getGiftCardPayments,
  removeSpaces,
} from '../../../payment/giftCards/giftCards';
import { texts } from './texts';

/**
 * Serves as both the initial and the reset value. Edits spread it into a new object, so it stays
 * unchanged.
 */
const EMPTY = { card_number: '', amount: '' };

/** Form for gift cards, and a list of those already added. */
export const GiftCardFields = observer(function GiftCardFields() {
  const services = useServices();
  const { cartService, config, get } = services;
  const { click } = useAnalyticsProps();
  const [entry, setEntry] = useState(EMPTY);
  const [isAdding, setAdding] = useState(false);
  const cards = getGiftCardPayments(get(CartPaymentStore).payment?.gift_cards, cartService.getCartFinalTotal());
  // The longest allowed length limits the number field: lengths 16 and 19 give 19. An empty list
  // needs the fallback of 9999, because `Math.max()` without arguments is `-Infinity`.
  const lengths = getAllowedLengths(config);

  async function add(event: FormEvent) {
    // Without this the browser would submit the form itself and reload the page.
    event.preventDefault();
    if (isAdding) return;
    setAdding(true);
    // The fields are cleared only on success, so after a refusal the shopper can correct what was
    // typed.
    if (await addGiftCard(services, entry, texts.acknowledge)) setEntry(EMPTY);
    setAdding(false);
  }

  return (
    <section>
      <h2>{texts.giftCardHeader}</h2>
      <form className="gift-card-entry" noValidate onSubmit={(event) => void add(event)}>
        <TextField
          id="payment-gift-card-number"
          label={texts.giftCardNumber}
          autoComplete="off"
          inputMode="numeric"
          maxLength={lengths.length ? Math.max(...lengths) : 9999}
          value={entry.card_number}
          onChange={(event) => setEntry({ ...entry, card_number: removeSpaces(event.target.value) })}
        />
        <TextField
          id="payment-gift-card-amount"
          label={texts.giftCardAmount}
          autoComplete="off"
          inputMode="decimal"
          value={entry.amount}
          onChange={(event) => setEntry({ ...entry, amount: removeSpaces(event.target.value) })}
        />
        <Button
          id="payment-gift-card-add"
          type="submit"
          variant="outline"
          loading={isAdding}
          {...click('checkout payment add gift card button', 'click')}
        >
          {texts.add}
        </Button>
      </form>
      <GiftCardList cards={cards} template={texts.fromGiftCard} canRemove />
    </section>
  );
});
