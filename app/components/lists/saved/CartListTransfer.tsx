import { LoadingDots } from '../../../shared/kit/Loading';

/** Offers to bring the goods along between the cart and the in-store list. None are: the change is on its way. */
export function CartListTransfer() {
  return <LoadingDots />;
}
