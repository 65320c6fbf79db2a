/*
 * Registers the analytics services under the names by which other code gets them from `Services`.
 * The entries are factories: nothing is constructed when this module is imported, and each call of
 * a factory builds a new instance.
 */
import type { FeatureModule } from '../../shell/services';
import { Analytics } from './analytics';
import { Canvas } from './canvas';
import { CartAnalytics } from './cartAnalytics';
import { ErrorReporting } from './errorReporting';
import { AnalyticsHelper, CheckoutAnalytics, OfferAnalytics, UserAnalytics } from './flows';

export const analyticsModule: FeatureModule = {
  name: 'AnalyticsServicesModule',
  services: {
    // The keys are the property names on `Services`; `CartAnalytics`, for example, reads
    // `analytics` from there, so renaming one breaks its users.
    analytics: () => new Analytics(),
    cartAnalytics: () => new CartAnalytics(),
    checkoutAnalytics: () => new CheckoutAnalytics(),
    offerAnalytics: () => new OfferAnalytics(),
    userAnalytics: () => new UserAnalytics(),
    analyticsHelper: () => new AnalyticsHelper(),
    canvas: (services) => new Canvas(services),
    errorReporting: () => new ErrorReporting(),
  },
};
