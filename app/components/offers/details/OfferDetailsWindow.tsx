/*
 * Loads an offer by its ID and shows it in a window, with waiting dots until the answer arrives.
 * Unlike `OfferDetailsDialog`, it doesn't look for a cached record first, and it reports a failure
 * through `tell`.
 */
import { useEffect, useEffectEvent } from 'react';
import { useFetched } from '../../../shared/hooks/useFetched';
import { LoadingDots } from '../../../shared/kit/Loading';
import type { WindowProps } from '../../../shared/modals/modals';
import type { Id } from '../../../shared/records/common';
import { useServices } from '../../../shell/services';
import { ShopModalHeader } from '../../nav/simpleHeaders/ShopModalHeader';
import { OfferDetails } from './OfferDetails';

/** An offer over the page on which it was pressed. */
export function OfferDetailsWindow({ id, dismiss }: WindowProps<unknown> & { id: Id }) {
  const { errorInspector, offersService } = useServices();
  const { value: offer, failure } = useFetched(id, () => offersService.getOffer(id));
  const leave = useEffectEvent(() => dismiss());
  // Runs when `failure` changes. The failure is reported before the window closes, and `dismiss`
  // stays out of the dependencies thanks to the effect event.
  useEffect(() => {
    if (!failure) return;
    errorInspector.tell(failure);
    leave();
  }, [failure, errorInspector]);
  return (
    <>
      <ShopModalHeader offer={offer} dismiss={dismiss} />
      {offer ? <OfferDetails offer={offer} isModal /> : <LoadingDots />}
    </>
  );
}
