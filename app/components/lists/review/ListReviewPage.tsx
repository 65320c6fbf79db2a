import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useServices } from '../../../shell/services';
import { ListReview } from './ListReview';

/** The list for the store, as the server has it now: others may have changed it. */
export const ListReviewPage = observer(function ListReviewPage() {
  const { auth, cartService, config, rateApp, router } = useServices();
  const { listItemsReviewed } = config.mobileAppRate;
  const [asksForRating] = useState(
    () => listItemsReviewed !== -1 && cartService.getItems().length >= listItemsReviewed,
  );
  useEffect(() => {
    if (asksForRating) void rateApp.promptAppReview();
    cartService.fetch().catch(() => {});
  }, [asksForRating, cartService, rateApp]);

  // Whoever orders online from here has a cart in its place.
  const isForStore = auth.getContext().intent === 'instore';
  useEffect(() => {
    if (!isForStore) void router.stateService.go('main.home');
  }, [isForStore, router]);
  return isForStore && <ListReview />;
});
