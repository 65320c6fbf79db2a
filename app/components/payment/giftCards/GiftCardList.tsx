/*
 * Renders one line for each gift card, made of the formatted amount and a text from the caller's
 * template, with an optional button that removes the card. The list holds no state: it shows the
 * `cards` it is given, and a click hands the card to `removeGiftCard`.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import type { GiftCard } from '../../../shared/records/payment';
import { useServices } from '../../../shell/services';
import './GiftCardList.css';
import { removeGiftCard } from './giftCards';
import { texts } from './texts';

interface GiftCardListProps {
  cards: readonly GiftCard[];
  /** For example "- Gift card #${number}". */
  template: string;
  /**
   * Left out, the list is read-only.
   */
  canRemove?: boolean;
}

/** Amounts paid by gift card. */
export const GiftCardList = observer(function GiftCardList({ cards, template, canRemove }: GiftCardListProps) {
  const services = useServices();
  // Its props are spread before `onClick`, so the button's own handler takes precedence.
  const { click } = useAnalyticsProps();
  return (
    <ul className="gift-card-list">
      {cards.map((card) => {
        // Renamed because templates refer to `number`. It also serves as the React key and in the
        // button's id, so it has to be unique within the list.
        const { amount, card_number: number } = card;
        return (
          <li key={number}>
            {formatCurrency(amount)} {services.lang.templateAsString(template, { number })}
            {canRemove && (
              <Button
                id={`payment-gift-card-remove-${number}`}
                variant="plain"
                round
                iconBefore="icon-delete"
                aria-label={texts.aria.removeGiftCard + number}
                {...click('checkout payment remove gift card button', 'click')}
                onClick={() => void removeGiftCard(services, card)}
              />
            )}
          </li>
        );
      })}
    </ul>
  );
});
