/*
 * Asks the shopper whether to change to delivery, as a dialog body and as a standalone widget. The
 * dialog body only renders texts, images and two buttons, and leaves both decisions to the
 * callbacks of whoever opens it. The widget supplies those callbacks itself: continuing switches
 * the mode and then opens the store selection, while the link goes back, because there is no
 * dialog to close.
 */
import { observer } from 'mobx-react-lite';
import { retailerImage } from '../../../shared/images/assets';
import { Button } from '../../../shared/kit/Button';
import { Image } from '../../../shared/kit/Image';
import { useServices } from '../../../shell/services';
import { switchModeAndStore } from './switchModeAndStore';
import './FulfillmentNotAvailableModal.css';
import { texts as allTexts } from './texts';

interface FulfillmentNotAvailableModalProps {
  onContinue: () => void;
  onClose: () => void;
}

/** Offers delivery if the current store doesn't support the selected mode. */
export const FulfillmentNotAvailableModal = observer(function FulfillmentNotAvailableModal({
  onContinue,
  onClose,
}: FulfillmentNotAvailableModalProps) {
  // Only the dialog's own texts are nested. The client name and the image label are read from the
  // enclosing object.
  const { clientName, fulfillmentNotAvailableDialog: texts } = allTexts;
  return (
    <section className="fulfillment-not-available">
      <header>
        <Image eager src={retailerImage('images/shopping-context')} alt={allTexts.aria.contentImageAlt} />
        <Image eager src={retailerImage('images/header-logo')} alt={clientName} />
      </header>
      <h2>{texts.modalText}</h2>
      <Button onClick={onContinue}>{texts.switchContextButton}</Button>
      <Button variant="link" onClick={onClose}>
        {texts.goBack}
      </Button>
    </section>
  );
});

/** The prompt for use in markup, outside of a dialog. */
export const FulfillmentNotAvailableWidget = observer(function FulfillmentNotAvailableWidget() {
  const services = useServices();
  return (
    <FulfillmentNotAvailableModal
      onContinue={() => void switchModeAndStore(services, 'delivery')}
      onClose={() => services.utilService.goBack()}
    />
  );
});
