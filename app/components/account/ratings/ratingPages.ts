/*
 * Declares the router state of the rating page, with its title and breadcrumbs; `accountPage`
 * supplies the rest of the declaration around the component.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import { accountPage } from '../frame/accountPage';
import { RateProductsPage } from './RateProductsPage';
import { texts } from './texts';

export default function ratingPages(): ReactStateDeclaration[] {
  return [
    {
      name: 'main.account.rateProducts',
      data: { title: texts.rateProducts, breadcrumbs: [{ label: texts.profile }, { label: texts.rateProducts }] },
      ...accountPage(RateProductsPage),
    },
  ];
}
