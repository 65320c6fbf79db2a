import { observer } from 'mobx-react-lite';
import type { GatewayFormHost } from '../core/paymentGateway';
import { texts } from './texts';

/** Explains the PayPal payment. Has no input. */
export const PayPalNotice = observer(({ doSave }: GatewayFormHost) => (
  <p>{doSave ? texts.paypalCheckoutNotice : texts.paypalNotice}</p>
));
