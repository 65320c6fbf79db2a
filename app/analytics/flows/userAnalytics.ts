import type { Services } from '../../shell/services';
import type { EventFields } from '../dispatcher/analyticsEvent';

/** What shoppers do with their account. Each event is told twice: for counting, and by shopper. */
export class UserAnalytics {
  constructor(private readonly services: Services) {}

  start() {
    this.services.rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggedIn') this.logUserLogin();
      if (event !== 'userLoggingOut') return;
      this.logUserLogout();
      // Before the parties forget who he was.
      this.services.analytics.sendWaiting();
    });
  }

  logUserLogin() {
    this.tell('user.login');
    this.services.analytics.logUserLogin();
  }

  logUserLogout = () => this.tell('user.logout');
  logUserChangePassword = () => this.tell('user.change_password');
  logUserLinkLoyaltyCard = () => this.tell('user.link_loyalty_card');
  logUserUpdateProfile = () => this.tell('user.update_profile');
  logUserLoginStart = (fields?: EventFields) => this.tell('user.login_start', fields);
  logUserLoginAttempt = (fields?: EventFields) => this.tell('user.login_attempt', fields);
  logUserRegistrationStart = (fields?: EventFields) => this.tell('user.registration_start', fields);
  logUserRegistrationAttempt = (fields?: EventFields) => this.tell('user.registration_attempt', fields);
  logUserRegistrationExit = () => this.tell('user.registration_exit');
  logUserLoyaltyOnboardingStart = () => this.tell('user.loyalty_onboarding_start');
  logUserLoyaltyOnboardingExit = (fields?: EventFields) => this.tell('user.loyalty_onboarding_exit', fields);
  logUserLoyaltyOnboardingForgotPassword = () => this.tell('user.loyalty_onboarding_forgot_password');
  logUserLoyaltyOnboardingSocialSignOn = (fields?: EventFields) =>
    this.tell('user.loyalty_onboarding_social_sign_on', fields);
  logUserLoyaltyOnboardingThankyouCTAClick = (fields?: EventFields) =>
    this.tell('user.loyalty_onboarding_thankyou_cta_click', fields);
  logUserLoyaltyOnboardingThankyouStart = () => this.tell('user.loyalty_onboarding_thankyou_start');
  logUserAddEbtCard = () => this.tell('user.ebt_add_card');
  logUserRemoveEbtCard = () => this.tell('user.ebt_remove_card');
  logUserEbtClientTokenizeFailed = (fields?: EventFields) => this.tell('user.client_tokenized_failed', fields);

  private tell(name: string, fields?: EventFields) {
    const { analytics, auth } = this.services;
    const [category = '', action = ''] = name.split('.');
    const id = Number.parseInt(auth.user?.ext_id ?? '', 10);
    analytics.logEvent(category, action, null, Number.isNaN(id) ? null : id);
    analytics.logSegmentEvent(name, fields);
  }
}
