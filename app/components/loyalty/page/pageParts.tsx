/*
 * Provides the card and the promo code message that several loyalty pages share. The message is
 * read from its service, so it disappears wherever it is shown once it has been dismissed.
 */
import { observer } from 'mobx-react-lite';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import type { LoyaltyCard as Card } from '../../../shared/records/loyalty';
import { useServices } from '../../../shell/services';
import { LoyaltyCard } from '../card/LoyaltyCard';
import { texts } from './texts';

/** The primary card. Business customers have a separate barcode number. */
export const PrimaryCard = observer(function PrimaryCard({ card }: { card: Card }) {
  const { IS_BUSINESS, CARD_NUMBER } = useServices().auth.user?.ext_data ?? {};
  // Only the boolean `true` counts; a string such as 'true' does not.
  const isBusiness = IS_BUSINESS === true;
  // Makes a copy, so the card in the shopper's data keeps its own barcode number. A missing
  // `CARD_NUMBER` becomes an empty string instead of the text 'undefined'.
  const shown = isBusiness ? { ...card, barcode_number: String(CARD_NUMBER ?? '') } : card;
  return <LoyaltyCard card={shown} useBarcodeNumberLabel={isBusiness} />;
});

/** Confirms an accepted promo code. */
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
