/*
 * Defines the messages of the offline pages, with the review texts as parent. The three offline
 * messages differ in what remains usable: nothing, the card, or card and list.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../review/texts';

export const texts = defineTexts(
  {
    connect: 'Connect',
    offlineList: 'Offline List',
    offlineMessage: 'You are currently offline, please check your internet connection and try again later.',
    offlineMessageLoyalty: 'You are currently offline, but you can still access your loyalty card.',
    offlineMessageLoyaltyAndList:
      'You are currently offline, but you can still access your loyalty card and shopping list',
    youAreOffline: 'You are offline',
  },
  parentTexts,
);
