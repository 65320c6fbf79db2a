import { texts } from './texts';

/** Says what follows: there is nothing to fill in here. */
export const PayPalNotice = () => <p>{texts.paypalCheckoutNotice}</p>;
