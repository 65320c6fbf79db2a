import { observer } from 'mobx-react-lite';
import type { Decimal } from '../../../shared/records/money';
import type { GiftCard } from '../../../shared/records/payment';
import { getGiftCardCents } from '../../payment/giftCards/giftCards';
import { texts } from '../../payment/texts';
import { OrderTotals } from './OrderTotals';
import { createLine } from './orderTotalsLine';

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
