import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { ContinuityOffers } from './ContinuityOffers';
import { PromoCodeNotice } from './pageParts';

/** What phones have of the programme where the shop shows no card. */
export const PhoneOffersPage = observer(function PhoneOffersPage() {
  return (
    <div className="loyalty-page">
      <PromoCodeNotice />
      {useServices().config.enableContinuityOffers && <ContinuityOffers hasMenu={false} />}
    </div>
  );
});
