import dayjs from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import type { Services } from '../../../../shell/services';
import { DATE_OF_BIRTH_FORMAT } from '../../../checkout/alcohol/alcoholValidation';

dayjs.extend(customParseFormat);

/** Start of the shopper's date of birth as an ISO string, if he has entered it for alcohol. */
export const getBirthday = ({ cartService }: Services) =>
  cartService.dateOfBirth && dayjs(cartService.dateOfBirth, DATE_OF_BIRTH_FORMAT).toISOString();
