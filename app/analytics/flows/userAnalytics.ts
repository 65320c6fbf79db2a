/*
 * Logs what shoppers do with their accounts. Login and logout are picked up from the `auth` events
 * after `start` has been called, while the other methods are there for callers to use. All of them
 * end in `logEvent`, which reports the same name through two channels of the analytics service.
 */
import type { Services } from '../../shell/services';
import type { EventFields } from '../dispatcher/analyticsEvent';

/** Account events. Each is sent as a generic event and as a named event. */
export class UserAnalytics {
  constructor(private readonly services: Services) {}

  start() {
    // Only the first argument of the event matters, hence the rest parameter that is destructured
    // at once.
    this.services.rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggedIn') this.logUserLogin();
      if (event !== 'userLoggingOut') return;
      // Has to precede the flush, or the logout event itself would not be part of what is flushed.
      this.logUserLogout();
      // Flush before the logout resets the providers' user id.
      this.services.analytics.flush();
    });
  }

  logUserLogin() {
    this.logEvent('user.login');
    // Beyond the two events, the analytics service is told of the login itself. No other method
    // here does that.
    this.services.analytics.logUserLogin();
  }

  /**
   * Arrow properties keep `this`, so they can be handed over as callbacks without binding.
   */
  private logUserLogout = () => this.logEvent('user.logout');
  logUserChangePassword = () => this.logEvent('user.change_password');
  logUserLinkLoyaltyCard = () => this.logEvent('user.link_loyalty_card');
  logUserUpdateProfile = () => this.logEvent('user.update_profile');
  logUserLoginStart = (fields?: EventFields) => this.logEvent('user.login_start', fields);
  logUserLoginAttempt = (fields?: EventFields) => this.logEvent('user.login_attempt', fields);
  logUserRegistrationStart = (fields?: EventFields) => this.logEvent('user.registration_start', fields);
  logUserRegistrationAttempt = (fields?: EventFields) => this.logEvent('user.registration_attempt', fields);
  logUserRegistrationExit = () => this.logEvent('user.registration_exit');
  logUserLoyaltyOnboardingStart = () => this.logEvent('user.loyalty_onboarding_start');
  logUserLoyaltyOnboardingExit = (fields?: EventFields) => this.logEvent('user.loyalty_onboarding_exit', fields);
  logUserLoyaltyOnboardingForgotPassword = () => this.logEvent('user.loyalty_onboarding_forgot_password');
  logUserLoyaltyOnboardingSocialSignOn = (fields?: EventFields) =>
    this.logEvent('user.loyalty_onboarding_social_sign_on', fields);
  logUserLoyaltyOnboardingThankyouCTAClick = (fields?: EventFields) =>
    this.logEvent('user.loyalty_onboarding_thankyou_cta_click', fields);
  logUserLoyaltyOnboardingThankyouStart = () => this.logEvent('user.loyalty_onboarding_thankyou_start');
  logUserAddEbtCard = () => this.logEvent('user.ebt_add_card');
  logUserRemoveEbtCard = () => this.logEvent('user.ebt_remove_card');
  logUserEbtClientTokenizeFailed = (fields?: EventFields) => this.logEvent('user.client_tokenized_failed', fields);

  /**
   * The optional fields go only to the named event. The generic one carries the user's number
   * instead.
   */
  private logEvent(name: string, fields?: EventFields) {
    const { analytics, auth } = this.services;
    // `user.login_start` becomes the category `user` and the action `login_start`. Anything after
    // a second dot would be dropped.
    const [category = '', action = ''] = name.split('.');
    // Without a user or an external id this parses an empty string, which gives `NaN` and is sent
    // as `null`. Parsing stops at the first character that isn't a digit, so `12ab` would give 12.
    const id = Number.parseInt(auth.user?.ext_id ?? '', 10);
    analytics.logEvent(category, action, null, Number.isNaN(id) ? null : id);
    analytics.logSegmentEvent(name, fields);
  }
}
