import { telephone } from '../../../shared/filters/text';

/** Link that calls the store. */
export const StorePhone = ({ number }: { number: string }) =>
  number && <a href={`tel:+1${number}`}>{telephone(number)}</a>;
