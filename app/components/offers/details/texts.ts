import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    offersContent: {
      cartConditionType: { all: 'All', any: 'Any', buy: 'Buy', one: 'One' },
      reward: {
        free: 'Free',
        getEachFor: ', get each for ${value}',
        getFor: 'Get ${quantity} For',
        getOffEach: ', get ${value} off Each',
        off: 'Off',
      },
    },
    termsAndConditions: 'Terms & Conditions',
  },
  above,
);
