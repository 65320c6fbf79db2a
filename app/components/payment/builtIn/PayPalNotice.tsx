import { observer } from 'mobx-react-lite';
import type { GatewayFormHost } from '../core/paymentGateway';
import { texts } from './texts';

/** Says what follows: there is nothing to fill in here. */
export const PayPalNotice = observer(({ doSave }: GatewayFormHost) => (
  <p>{doSave ? texts.paypalCheckoutNotice : texts.paypalNotice}</p>
));
