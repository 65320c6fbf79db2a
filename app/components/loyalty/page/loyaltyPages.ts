/*
 * Declares the route of the loyalty page and works out whether the shopper gets only the
 * invitation.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import type { Services } from '../../../shell/services';
import { accountPage } from '../../account/frame/accountPage';
import { getEnrollmentMethod } from '../LoyaltyWidgets';
import { LoyaltyPage } from './LoyaltyPage';
import { texts } from './texts';

export default function loyaltyPages(services: Services): ReactStateDeclaration[] {
  const { config, userService } = services;
  return [
    {
      name: 'main.account.loyalty',
      data: { title: texts.loyaltyCard, section: 'loyalty' },
      ...accountPage(LoyaltyPage, {
        async isInvited() {
          // Checked first, so the cards are requested only where an invitation is possible at all.
          if (!config.loyalty.enableLoyaltyOptIn.loyaltyPage || getEnrollmentMethod(services) !== 'join') return false;
          await fetchOptional(() => userService.fetchLoyaltyCards());
          // Reads the list held by `userService` and not the result of the request, which is
          // ignored here.
          return !userService.loyaltyCards.length;
        },
      }),
    },
  ];
}
