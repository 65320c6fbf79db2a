import { wording } from '../../../shell/wording';
import { texts as above } from '../review/texts';

export const texts = wording(
  {
    connect: 'Connect',
    offlineList: 'Offline List',
    offlineMessage: 'You are currently offline, please check your internet connection and try again later.',
    offlineMessageLoyalty: 'You are currently offline, but you can still access your loyalty card.',
    offlineMessageLoyaltyAndList:
      'You are currently offline, but you can still access your loyalty card and shopping list',
    youAreOffline: 'You are offline',
  },
  above,
);
