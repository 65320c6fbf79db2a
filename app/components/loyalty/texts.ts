import { texts as above } from '../../shell/texts';
import { wording } from '../../shell/wording';

export const texts = wording(
  {
    getStarted: 'Get Started',
    loyaltyInfo:
      'It’s easy and FREE to participate in Gather & Gain Rewards! The more you shop, the more you earn. It’s that simple! <a href="https://www.dunmore.example/rewards" target="_blank" rel="noopener">Load Your Offers</a>',
    transactionHistory: 'Transaction History',
  },
  above,
);
