/*
 * Declares the route of the in-store list and guards it by shopping mode; the title is set on
 * entering and reset on leaving.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import { pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { ListReviewPage } from './ListReviewPage';
import { texts } from './texts';

/** Page of the in-store list. Redirects in other shopping modes. */
export default function reviewPages({ auth, config, titleService }: Services): ReactStateDeclaration[] {
  return [
    {
      name: 'main.inStoreList.review',
      // `undefined` lets the transition continue. Otherwise the target is the cart page, except
      // with `oneCart` on or when coming from checkout: leaving `main.checkout.cart` leads to
      // `main.home`, not back into checkout.
      redirectTo(transition) {
        if (auth.getContext().intent === 'instore') return undefined;
        const leavesCheckout = transition.from().name?.includes('main.checkout');
        return config.oneCart.enabled || leavesCheckout ? 'main.home' : 'main.checkout.cart';
      },
      onEnter: () => void titleService.setTitle(texts.reviewList),
      onExit: () => titleService.resetTitle(),
      ...pageView(ListReviewPage),
    },
  ];
}
