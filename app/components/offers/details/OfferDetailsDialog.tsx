/*
 * Loads an offer by its ID and shows it in a dialog, with waiting dots as long as neither the
 * answer nor a cached record is there. A failed request is reported and closes the dialog, even if
 * a cached offer is already on display.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent } from 'react';
import { useFetched } from '../../../shared/hooks/useFetched';
import { LoadingDots } from '../../../shared/kit/Loading';
import type { DialogProps } from '../../../shared/modals/modals';
import type { Id } from '../../../shared/records/common';
import { useServices } from '../../../shell/services';
import { ShopModalHeader } from '../../nav/simpleHeaders/ShopModalHeader';
import { OfferDetails } from './OfferDetails';

/** Details of an offer in a dialog. */
export const OfferDetailsDialog = observer(function OfferDetailsDialog(props: DialogProps<unknown> & { id: Id }) {
  const { id, dismiss } = props;
  const { errorInspector, offersService } = useServices();
  const { value, failure } = useFetched(id, () => offersService.getOffer(id));
  // `getOffer` waits for a pending clip; a cached offer can be shown before.
  const offer = value ?? offersService.getCached(id);
  // Lets the effect call the latest `dismiss` without depending on it, so a new function from the
  // parent doesn't report the same failure again.
  const closeDialog = useEffectEvent(() => dismiss());
  useEffect(() => {
    if (!failure) return;
    errorInspector.showError(failure);
    closeDialog();
  }, [failure, errorInspector]);
  return (
    <>
      <ShopModalHeader offer={offer} dismiss={dismiss} />
      {offer ? <OfferDetails offer={offer} isModal /> : <LoadingDots className="offer-details-waiting" />}
    </>
  );
});
