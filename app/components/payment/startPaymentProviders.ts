/*
 * Compares the payment settings with the build, then loads Stripe's script if it is both built in
 * and enabled. Neither task is awaited and failures are swallowed, so the caller continues at
 * once.
 */
import { ThirdPartyLoading } from '../../analytics/thirdPartyLoading';
import { builtInConfig } from '../../shell/config/builtin/builtin';
import type { Services } from '../../shell/services';
import { StripeScript } from './gateways/stripe/stripeScript';

/** Loads the Stripe script after the first products. Warns about settings that differ from the build. */
export function startPaymentProviders({ config, get }: Services) {
  const { optionalComponents: built } = builtInConfig;
  // `String` joins a list with commas, so the same names in another order also count as different.
  if (String(config.optionalComponents) !== String(built) || config.googleRecaptcha.paymentsEnabled)
    void import('./gateways/warnAboutSettings')
      .then(({ warnAboutSettings }) => warnAboutSettings(config, built))
      .catch(() => {});
  if (!built.includes('Stripe') || !get(StripeScript).isEnabled) return;
  void get(ThirdPartyLoading)
    .allowed.then(() => get(StripeScript).load())
    .catch(() => {});
}
