import type { RefObject } from 'react';
import type { ExternalLogin } from '../../../../platform/session/authApi';
import { provinceCode } from '../../../../shared/records/addressLists';
import type { SocialAccount, UserAddress } from '../../../../shared/records/user';
import type { PhoneKey } from '../../../../shell/config/builtin/shopping';
import type { Services } from '../../../../shell/services';

/** Request body of a registration. */
export type RegistrationAccount = {
  email: string;
  password: string;
  first_name?: string;
  last_name?: string;
  loyalty_cards: { card_number: string; primary_card?: true }[];
  delivery_address: Omit<UserAddress, 'id' | 'phone_number' | 'instructions'>;
  /** Key of the preferred phone number. */
  primary_number_key?: PhoneKey;
  enterprise_subscription_code: string;
  social_accounts?: SocialAccount[];
  /** Values of custom fields. */
  ext_data?: Record<string, string>;
  accept_terms?: boolean;
} & Partial<Record<PhoneKey, string>>;

/** Props of both registration forms. */
export interface RegisterFormProps {
  context: 'mainRegister' | 'loyaltyRegister';
  trigger?: 'loyaltyOnboarding';
  /** The external login that this registration completes. */
  socialSignOnData?: ExternalLogin;
  subscriptionCode?: string;
  onRegister?: () => void;
  /** Stores the entered values while the dialog shows another form. */
  draft?: RefObject<SignUpFields | undefined>;
  /** True if the shopper has switched to this form from another one of the dialog. */
  isOpenedByTab?: boolean;
}

/** `confirmPassword` is not sent. `address` is the postal code if no other part of the address is collected. */
export type SignUpFields = RegistrationAccount & { confirmPassword?: string; address?: string };

/** Returns the initial values: all known data of the guest or the external login. */
export function getInitialAccount(
  services: Services,
  props: RegisterFormProps,
  isLegacy: boolean,
): RegistrationAccount {
  const { collectAddressDuringRegistration, phone, requirePrimaryCardInitDuringRegistration } = services.config;
  const { socialSignOnData: login, subscriptionCode = '' } = props;
  const preferred = getPreferredPhoneKey(services, isLegacy);
  const account: RegistrationAccount = {
    email: login ? (login.social_email ?? '') : services.registrationService.email,
    password: '',
    loyalty_cards: [{ card_number: '', ...(requirePrimaryCardInitDuringRegistration && { primary_card: true }) }],
    delivery_address: getGuestAddress(services, isLegacy),
    enterprise_subscription_code: subscriptionCode,
    ...(preferred && { primary_number_key: preferred }),
  };
  if (!login) return account;
  const { first_name = '', last_name = '', phone_number = '' } = login.user_reg_info ?? {};
  const name = { first_name, last_name };
  return {
    ...account,
    ...(collectAddressDuringRegistration ? { delivery_address: { ...account.delivery_address, ...name } } : name),
    [(!isLegacy && preferred) || phone.defaultRequired]: phone_number,
    social_accounts: login.user?.social_accounts?.map((socialAccount) => ({ ...socialAccount, status: true })),
  };
}

function getPreferredPhoneKey({ config }: Services, isLegacy: boolean): PhoneKey | undefined {
  const { collectPhoneNumbersDuringRegistration, deliveryAddressPhoneNumberFields: fields } = config;
  if (isLegacy) return fields.find(({ setPreferredOnInit }) => setPreferredOnInit)?.key;
  return collectPhoneNumbersDuringRegistration ? fields[0]?.key : undefined;
}

/** Returns the address or store address of the current context. */
function getGuestAddress({ auth, config }: Services, isLegacy: boolean): RegistrationAccount['delivery_address'] {
  if (!config.collectAddressDuringRegistration || !config.enableDefaultStoreFromAddress) return {};
  const context = auth.getContext();
  if (context.intent === 'delivery')
    return {
      address1: context.street_address ?? '',
      city: context.city ?? '',
      province: provinceCode(context),
      postal_code: context.deliveryPostalCode ?? '',
    };
  if (!isLegacy || context.intent !== 'pickup') return {};
  const { city, province, postal_code } = auth.user?.store?.address ?? {};
  return { city, province, postal_code };
}
