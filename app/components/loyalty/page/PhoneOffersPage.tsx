import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { ContinuityOffers } from './ContinuityOffers';
import { PromoCodeNotice } from './pageParts';

/** Loyalty page of phones if the retailer shows no card. */
export const PhoneOffersPage = observer(function PhoneOffersPage() {
  return (
    <div className="loyalty-page">
      <PromoCodeNotice />
      {useServices().config.enableContinuityOffers && <ContinuityOffers hasMenu={false} />}
    </div>
  );
});
