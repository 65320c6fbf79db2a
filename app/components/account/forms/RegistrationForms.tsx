import type { ExternalLogin } from '../../../platform/session/authApi';

interface RegisterFormProps {
  context: 'mainRegister' | 'loyaltyRegister';
  trigger?: 'loyaltyOnboarding';
  socialSignOnData?: ExternalLogin;
  subscriptionCode?: string;
  onRegister?: () => void;
}

/** The storefront's own sign-up. Shoppers of this build sign up at the retailer's. */
export function RegisterForm(_props: RegisterFormProps) {
  return null;
}

/** Its newer look, which some builds have. */
export function RegisterFormImproved(_props: RegisterFormProps) {
  return null;
}
