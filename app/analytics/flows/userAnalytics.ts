import type { Services } from '../../shell/services';
import type { EventFields } from '../dispatcher/analyticsEvent';
import { ANALYTICS_EVENTS } from './eventNames';

const { USER } = ANALYTICS_EVENTS;

/** What shoppers do with their account. Each event is told twice: for counting, and by shopper. */
export class UserAnalytics {
  constructor(private readonly services: Services) {}

  start() {
    this.services.rootScope.on('auth', (...[event]) => {
      if (event === 'userLoggedIn') this.logUserLogin();
      if (event === 'userLoggingOut') this.logUserLogout();
    });
  }

  logUserLogin() {
    this.tell(USER.LOGIN);
    this.services.analytics.logUserLogin();
  }

  logUserLogout = () => this.tell(USER.LOGOUT);
  logUserChangePassword = () => this.tell(USER.CHANGE_PASSWORD);
  logUserLinkLoyaltyCard = () => this.tell(USER.LINK_LOYALTY_CARD);
  logUserUpdateProfile = () => this.tell(USER.UPDATE_PROFILE);
  logUserLoginStart = (fields?: EventFields) => this.tell(USER.LOGIN_START, fields);
  logUserLoginAttempt = (fields?: EventFields) => this.tell(USER.LOGIN_ATTEMPT, fields);
  logUserRegistrationStart = (fields?: EventFields) => this.tell(USER.REGISTRATION_START, fields);
  logUserRegistrationAttempt = (fields?: EventFields) => this.tell(USER.REGISTRATION_ATTEMPT, fields);
  logUserRegistrationExit = () => this.tell(USER.REGISTRATION_EXIT);
  logUserLoyaltyOnboardingStart = () => this.tell(USER.LOYALTY_ONBOARDING_START);
  logUserLoyaltyOnboardingExit = (fields?: EventFields) => this.tell(USER.LOYALTY_ONBOARDING_EXIT, fields);
  logUserLoyaltyOnboardingForgotPassword = () => this.tell(USER.LOYALTY_ONBOARDING_FORGOT_PASSWORD);
  logUserLoyaltyOnboardingSocialSignOn = (fields?: EventFields) =>
    this.tell(USER.LOYALTY_ONBOARDING_SOCIAL_SIGN_ON, fields);
  logUserLoyaltyOnboardingThankyouCTAClick = (fields?: EventFields) =>
    this.tell(USER.LOYALTY_ONBOARDING_THANKYOU_CTA_CLICK, fields);
  logUserLoyaltyOnboardingThankyouStart = () => this.tell(USER.LOYALTY_ONBOARDING_THANKYOU_START);
  logUserAddEbtCard = () => this.tell(USER.EBT_ADD_CARD);
  logUserRemoveEbtCard = () => this.tell(USER.EBT_REMOVE_CARD);
  logUserEbtClientTokenizeFailed = (fields?: EventFields) => this.tell(USER.EBT_CLIENT_TOKENIZE_FAILED, fields);

  private tell(name: string, fields?: EventFields) {
    const { analytics, auth } = this.services;
    const [category = '', action = ''] = name.split('.');
    const id = Number.parseInt(auth.user?.ext_id ?? '', 10);
    analytics.logEvent(category, action, null, Number.isNaN(id) ? null : id);
    analytics.logSegmentEvent(name, fields);
  }
}
