import { wording } from '../../../shell/wording';
import { texts as above } from '../step/texts';

export const texts = wording({ updateCreditCardNotice: '' }, above);
