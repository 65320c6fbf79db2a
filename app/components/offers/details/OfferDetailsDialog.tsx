import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent } from 'react';
import { useFetched } from '../../../shared/hooks/useFetched';
import { LoadingDots } from '../../../shared/kit/Loading';
import type { DialogProps } from '../../../shared/modals/modals';
import type { Id } from '../../../shared/records/common';
import { useServices } from '../../../shell/services';
import { ShopModalHeader } from '../../nav/simpleHeaders/ShopModalHeader';
import { OfferDetails } from './OfferDetails';

/** An offer over the page on which it was pressed. */
export const OfferDetailsDialog = observer(function OfferDetailsDialog(props: DialogProps<unknown> & { id: Id }) {
  const { id, dismiss } = props;
  const { errorInspector, offersService } = useServices();
  const { value, failure } = useFetched(id, () => offersService.getOffer(id));
  // What is known needn't wait for a clip that is on its way.
  const offer = value ?? offersService.getCached(id);
  const leave = useEffectEvent(() => dismiss());
  useEffect(() => {
    if (!failure) return;
    errorInspector.showError(failure);
    leave();
  }, [failure, errorInspector]);
  return (
    <>
      <ShopModalHeader offer={offer} dismiss={dismiss} />
      {offer ? <OfferDetails offer={offer} isModal /> : <LoadingDots className="offer-details-waiting" />}
    </>
  );
});
