/*
 * Draws a loyalty card and offers to print it or keep it in a phone's wallet. `LoyaltyCard` hands
 * the same card record to the points, the barcode and an optional extra view. `WalletButton` works
 * on the passes in `userService` instead: creating one and fetching the list again turns its "add"
 * button into an "open" button. If that fails, `showFailure` lets the shopper reload the page or
 * leave it.
 */
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { getErrorText } from '../../../shared/forms/errorText';
import { getImageUrl } from '../../../shared/images/assets';
import { Button } from '../../../shared/kit/Button';
import { Image } from '../../../shared/kit/Image';
import { LoadingOverlay } from '../../../shared/kit/Loading';
import type { LoyaltyCard as Card } from '../../../shared/records/loyalty';
import { type Services, useServices } from '../../../shell/services';
import { isSafeUrl } from '../../../shell/urls';
import { CardPoints } from './CardPoints';
import { LoyaltyBarcode } from './LoyaltyBarcode';
import { printElement } from './printElement';
import { texts } from './texts';
import './LoyaltyCard.css';

interface LoyaltyCardProps {
  card: Card;
  /**
   * Passed on to `LoyaltyBarcode`, which then labels the barcode with its own number instead of
   * the card number.
   */
  useBarcodeNumberLabel?: boolean;
}

/** Loyalty card with its barcode and points. */
export const LoyaltyCard = observer(function LoyaltyCard({ card, useBarcodeNumberLabel }: LoyaltyCardProps) {
  const { config, frameViews, mobileService } = useServices();
  // Renamed with a capital letter, because JSX would treat a lowercase name as an HTML element.
  // Without such a view nothing is added.
  const { loyaltyCardExtended: Extended } = frameViews;
  // Gives `printElement` the card's `article`, so the print button can pass on the card without
  // the surrounding page.
  const element = useRef<HTMLElement>(null);
  const { isMobile } = mobileService;
  return (
    <article ref={element} className="loyalty-card" aria-label={texts.loyaltyCard}>
      <header>
        <Image eager src={getImageUrl('images/loyalty-card-bg-design')} alt={texts.aria.cardImage} />
        {config.printableLoyaltyCard && !isMobile && (
          <Button
            variant="plain"
            round={!texts.printCard}
            iconBefore="icon-print"
            aria-label={texts.printCard || texts.aria.printCard}
            onClick={() => element.current && printElement(element.current)}
          >
            {texts.printCard}
          </Button>
        )}
        {!config.loyalty.hideCardTitle && <h2>{texts.loyaltyCard}</h2>}
      </header>
      <CardPoints card={card} />
      {isMobile && !config.disableAddToWallet && <WalletButton />}
      <LoyaltyBarcode card={card} useBarcodeNumberLabel={useBarcodeNumberLabel} />
      {Extended && <Extended card={card} />}
    </article>
  );
});

/** Adds the card to the phone's wallet, or opens it there. */
const WalletButton = observer(function WalletButton() {
  const services = useServices();
  const { mobileService, userService } = services;
  const [isUpdating, setUpdating] = useState(false);
  // Only the first pass is offered. Without one, the button creates it.
  const [pass] = userService.loyaltyPasses;

  async function addToWallet() {
    setUpdating(true);
    try {
      await userService.createLoyaltyPass();
      // Creating a pass isn't enough here: the button reads `loyaltyPasses`, so they are fetched
      // again before the overlay disappears.
      await userService.fetchLoyaltyPasses();
    } catch (failure) {
      showFailure(services, failure);
    } finally {
      // Runs after success and failure alike, so the overlay can't stay above the page.
      setUpdating(false);
    }
  }

  // The link opens only if `isSafeUrl` accepts it. The mobile app uses the target `_system`, a
  // browser a new tab.
  if (pass)
    return (
      <Button
        variant="outline"
        onClick={() =>
          isSafeUrl(pass.url) && window.open(pass.url, mobileService.isMobileApp() ? '_system' : '_blank', 'noopener')
        }
      >
        {texts.openInWallet}
      </Button>
    );
  return (
    <>
      {isUpdating && <LoadingOverlay />}
      <Button variant="outline" onClick={() => void addToWallet()}>
        {texts.addToWallet}
      </Button>
    </>
  );
});

function showFailure({ errorModalService, router }: Services, failure: unknown) {
  // Remembered before the dialog opens, so that reloading returns to the page on which the failure
  // happened.
  const { current, params } = router.globals;
  // Escape keeps the page.
  const onDismiss = () => void router.stateService.go('main.home');
  // Confirming enters the same state again. `reload` is needed because state and parameters are
  // unchanged, and `replace` avoids a second history entry. A rejection needs no handling beyond
  // `onDismiss`.
  errorModalService.open(getErrorText(failure), texts.reload, texts.backHome, undefined, { onDismiss }).then(
    () => void router.stateService.go(current, params, { reload: current.name, location: 'replace' }),
    () => {},
  );
}
