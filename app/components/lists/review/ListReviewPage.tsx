import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { type Services, useServices } from '../../../shell/services';
import { ListReview } from './ListReview';

/** Page of the in-store list. Re-fetches it, because another device may have changed it. */
export const ListReviewPage = observer(function ListReviewPage() {
  const services = useServices();
  const { auth, cartService, config, rateApp } = services;
  const { listItemsReviewed } = config.mobileAppRate;
  const [asksForRating] = useState(
    () => listItemsReviewed !== -1 && cartService.getItems().length >= listItemsReviewed,
  );
  useEffect(() => {
    if (asksForRating) void rateApp.promptAppReview();
    cartService.fetch().catch(() => {});
  }, [asksForRating, cartService, rateApp]);

  const isForStore = auth.getContext().intent === 'instore';
  useEffect(() => {
    if (!isForStore) void goToCart(services);
  }, [isForStore, services]);
  return isForStore && <ListReview />;
});

/** After a switch to online ordering, opens the cart if it has items. */
async function goToCart({ cartService, router, sideCartService }: Services) {
  await router.stateService.go('main.home');
  await cartService.cartFetchPromise?.catch(() => {});
  if (cartService.countItems()) sideCartService.goToNextStep();
}
