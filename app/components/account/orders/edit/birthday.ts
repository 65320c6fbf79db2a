import dayjs from 'dayjs';
import customParseFormat from 'dayjs/plugin/customParseFormat';
import { DATE_OF_BIRTH_FORMAT } from '../../../../shell/bus/constants';
import type { Services } from '../../../../shell/services';

dayjs.extend(customParseFormat);

/** The start of the day on which the shopper was born, once he has told it for alcohol. */
export const getBirthday = ({ cartService }: Services) =>
  cartService.dateOfBirth && dayjs(cartService.dateOfBirth, DATE_OF_BIRTH_FORMAT).toISOString();
