import type { RefObject } from 'react';
import type { ExternalLogin } from '../../../../platform/session/authApi';
import { provinceCode } from '../../../../shared/records/addressLists';
import type { SocialAccount, UserAddress } from '../../../../shared/records/user';
import type { PhoneKey } from '../../../../shell/config/builtin/shopping';
import type { Services } from '../../../../shell/services';

/** What a guest gives to become a registered shopper, as the server takes it. */
export type RegistrationAccount = {
  email: string;
  password: string;
  first_name?: string;
  last_name?: string;
  loyalty_cards: { card_number: string; primary_card?: true }[];
  delivery_address: Omit<UserAddress, 'id' | 'phone_number' | 'instructions'>;
  /** Names the field with the telephone number to call first. */
  primary_number_key?: PhoneKey;
  enterprise_subscription_code: string;
  social_accounts?: SocialAccount[];
  /** What the retailer wants to know besides. */
  ext_data?: Record<string, string>;
  accept_terms?: boolean;
} & Partial<Record<PhoneKey, string>>;

/** What the owner of a sign-up form gives it. */
export interface RegisterFormProps {
  context: 'mainRegister' | 'loyaltyRegister';
  trigger?: 'loyaltyOnboarding';
  /** The shopper has signed in with an outside provider. */
  socialSignOnData?: ExternalLogin;
  subscriptionCode?: string;
  onRegister?: () => void;
  /** Keeps what is typed while the window shows another form. */
  draft?: RefObject<SignUpFields | undefined>;
}

/** The confirmation stays in the form. `address` is the postal code where nothing else of the address is asked for. */
export type SignUpFields = RegistrationAccount & { confirmPassword?: string; address?: string };

/** What the form begins with: all that is known of the guest. */
export function createAccount(services: Services, props: RegisterFormProps, isLegacy: boolean): RegistrationAccount {
  const { collectAddressDuringRegistration, phone, requirePrimaryCardInitDuringRegistration } = services.config;
  const { socialSignOnData: login, subscriptionCode = '' } = props;
  const preferred = getPreferredPhoneKey(services, isLegacy);
  const account: RegistrationAccount = {
    email: login?.social_email ?? '',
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
    social_accounts: login.user?.social_accounts?.map((one) => ({ ...one, status: true })),
  };
}

function getPreferredPhoneKey({ config }: Services, isLegacy: boolean): PhoneKey | undefined {
  const { collectPhoneNumbersDuringRegistration, deliveryAddressPhoneNumberFields: fields } = config;
  if (isLegacy) return fields.find(({ setPreferredOnInit }) => setPreferredOnInit)?.key;
  return collectPhoneNumbersDuringRegistration ? fields[0]?.key : undefined;
}

/** Where the guest shops already. */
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
