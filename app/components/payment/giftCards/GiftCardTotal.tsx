import { observer } from 'mobx-react-lite';
import type { Decimal } from '../../../shared/records/money';
import type { GiftCard } from '../../../shared/records/payment';
import { OrderTotals } from '../../checkout/money/OrderTotals';
import { createLine } from '../../checkout/money/orderTotalsLine';
import { texts } from '../texts';
import { getGiftCardCents } from './giftCards';

interface GiftCardTotalProps {
  cards: readonly GiftCard[] | undefined;
  /** Of the cart or order. */
  total: Decimal | undefined;
}

/** Shown below a total: the part that is paid with gift cards. */
export const GiftCardTotal = observer(function GiftCardTotal({ cards, total }: GiftCardTotalProps) {
  const cents = getGiftCardCents(cards, total);
  return cents > 0 && <OrderTotals boldLabels lineItems={[createLine(texts.giftCards, -cents / 100)]} />;
});
