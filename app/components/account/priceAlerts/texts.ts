/*
 * Defines the labels and messages for price alerts, and hands the texts of the parent folder to
 * `defineTexts` as its second argument.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    addPriceAlert: 'Add Price Alert',
    noPriceAlerts: 'You currently have no products for price alerts.',
    priceAlertsMessage:
      'Keep up to date with all the latest product deals and information with price alerts. You can always check, manage, change or remove products from your Price Alerts list.',
    priceDropped: 'Price has dropped',
    removePriceAlert: 'Remove Price Alert',
    aria: { togglePriceAlert: 'Toggle Price Alert' },
  },
  parentTexts,
);
