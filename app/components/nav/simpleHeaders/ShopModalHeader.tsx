import { Button } from '../../../shared/kit/Button';
import { plainText } from '../../../shared/markup/plainText';
import type { Offer } from '../../../shared/records/offer';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import type { ProductPlacement } from '../../product/details/productDetailsModal';
import './ShopModalHeader.css';

interface ShopModalHeaderProps {
  product?: Pick<StoreProduct, 'name'>;
  offer?: Pick<Offer, 'name'>;
  /** A search runs inside the window. */
  searching?: boolean;
  /** The shopper adds to an order that was placed already. */
  inOrderAddOnMode?: boolean;
  placement?: ProductPlacement;
  dismiss: () => void;
}

/** The top of the windows that show a product or an offer. */
export function ShopModalHeader({ product, offer, dismiss }: ShopModalHeaderProps) {
  const { analytics, lang, mobileService } = useServices();
  const name = (product ?? offer)?.name;

  function close() {
    analytics.logEvent('shop modal close button', 'click');
    dismiss();
  }

  return (
    <header className="shop-modal-header">
      <Button variant="plain" round iconBefore="icon-close" aria-label={lang.aria.modalClose} onClick={close} />
      {mobileService.isMobile && name && <h1>{plainText(name)}</h1>}
    </header>
  );
}
