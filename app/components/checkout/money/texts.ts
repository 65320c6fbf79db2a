import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    alcoholServiceFeeDescription:
      'This fee covers the additional cost associated with ensuring compliant delivery of alcohol products and ID verification.',
    groceryServiceFeeDescription:
      'This fee helps support our platform and covers a broad range of operating costs including insurance, background checks, and customer support.',
    heavyOrderFeeTooltip:
      'This fee helps cover operational costs and is added because your order includes heavy items.',
  },
  above,
);
