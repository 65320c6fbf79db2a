/*
 * Builds the single router state of the price alerts page; keys from `accountPage` are spread last
 * and win.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import { accountPage } from '../frame/accountPage';
import { PriceAlertsPage } from './PriceAlertsPage';
import { texts } from './texts';

export default function priceAlertPages(): ReactStateDeclaration[] {
  return [{ name: 'main.account.priceAlerts', data: { title: texts.priceAlerts }, ...accountPage(PriceAlertsPage) }];
}
