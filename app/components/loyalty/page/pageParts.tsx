import { observer } from 'mobx-react-lite';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import type { LoyaltyCard as Card } from '../../../shared/records/loyalty';
import { useServices } from '../../../shell/services';
import { LoyaltyCard } from '../card/LoyaltyCard';
import { texts } from './texts';

/** The card that tills know the shopper by. Businesses have a number of their own for it. */
export const PrimaryCard = observer(function PrimaryCard({ card }: { card: Card }) {
  const { IS_BUSINESS, CARD_NUMBER } = useServices().auth.user?.ext_data ?? {};
  const isBusiness = IS_BUSINESS === true;
  const shown = isBusiness ? { ...card, barcode_number: String(CARD_NUMBER ?? '') } : card;
  return <LoyaltyCard card={shown} useBarcodeNumberLabel={isBusiness} />;
});

/** Says that a promo code has been taken. */
export const PromoCodeNotice = observer(function PromoCodeNotice() {
  const { promoCodeService } = useServices();
  if (!promoCodeService.successMessage) return null;
  return (
    <Alert type="success" live>
      {promoCodeService.successMessage}{' '}
      <Button variant="link" onClick={() => promoCodeService.clearSuccessMessage()}>
        {texts.dismiss}
      </Button>
    </Alert>
  );
});
