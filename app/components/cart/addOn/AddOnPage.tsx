/*
 * Shows the product search for requesting an add-on to one order, under a heading with the order's
 * number. The layout depends on the device: mobile gets a bar with a back button, larger screens
 * the simplified header and a text link, and both ways lead back to the order. OrderSearch is
 * given no suggested products, which makes it show a disclaimer until a term is entered and offer
 * products for a request instead of adding them directly.
 */
import { observer } from 'mobx-react-lite';
import { capitalize } from '../../../shared/filters/text';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { ButtonLink } from '../../../shared/kit/Button';
import { DialogBar } from '../../../shared/kit/Dialog';
import type { Order } from '../../../shared/records/order';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { texts } from '../../account/orders/texts';
import { getMainLabel } from '../../context/timeslots/timeslotLabels';
import { SimplifiedHeader } from '../../nav/simpleHeaders/SimplifiedHeader';
import { OrderSearch } from './OrderSearch';
import './AddOnPage.css';

/**
 * Target of both ways back; each passes the order's id as parameter.
 */
const ORDER = 'main.account.orderHistory.order';

/** Searches for a product to request after the store has started the order. */
export const AddOnPage = observer(function AddOnPage({ order }: { order: Order }) {
  const { lang, mobileService } = useServices();
  const { click } = useAnalyticsProps();
  // The line with the time appears only if the order has both a timeslot and a fulfillment date.
  const { fulfillment_date, id, timeslot } = order;
  // In the heading, searchHeadline is followed directly by the word for the order, so any space
  // between them has to be part of the text.
  const { backToOrder, requestAddOn, searchHeadline } = texts.orderAddOn;
  return (
    <div className="add-on-page">
      {mobileService.isMobile ? (
        <DialogBar>
          <ButtonLink
            variant="plain"
            round
            iconBefore="icon-back"
            to={ORDER}
            params={{ id }}
            aria-label={backToOrder}
            {...click('modify order add-on nav back button', 'click')}
          />
          <strong>{requestAddOn}</strong>
        </DialogBar>
      ) : (
        <SimplifiedHeader />
      )}
      <div className="add-on-content">
        <header>
          <h1>{`${searchHeadline}${capitalize(texts.order)} #${id}`}</h1>
          {timeslot && fulfillment_date && (
            <p>{getMainLabel({ fulfillment_date, timeslot }, { verboseLevel: 1 }, { lang })}</p>
          )}
          {!mobileService.isMobile && (
            <StateLink to={ORDER} params={{ id }}>
              {backToOrder}
            </StateLink>
          )}
        </header>
        <OrderSearch order={order} />
      </div>
    </div>
  );
});
