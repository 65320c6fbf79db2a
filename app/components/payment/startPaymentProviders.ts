import { ThirdPartyLoading } from '../../analytics/thirdPartyLoading';
import { builtInConfig } from '../../shell/config/builtin/builtin';
import type { Services } from '../../shell/services';
import { StripeScript } from './gateways/stripe/stripeScript';

/** Which card companies there are is decided when the shop is built: who configures them later is told. */
export function startPaymentProviders({ config, get }: Services) {
  const { optionalComponents: built } = builtInConfig;
  if (String(config.optionalComponents) !== String(built) || config.googleRecaptcha.paymentsEnabled)
    void import('./gateways/warnAboutSettings').then(({ warnAboutSettings }) => warnAboutSettings(config, built)).catch(() => {});
  if (!built.includes('Stripe') || !get(StripeScript).isEnabled) return;
  void get(ThirdPartyLoading)
    .allowed.then(() => get(StripeScript).load())
    .catch(() => {});
}
