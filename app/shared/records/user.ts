import type { Id } from './common';
import type { LoyaltyCard } from './loyalty';
import type { Store } from './store';

/** Shopping modes of the server and the configuration. */
export const SHOPPING_MODES = {
  PICKUP: 'pickup',
  DELIVERY: 'delivery',
  INSTORE_LIST: 'instore',
  CATERING: 'catering',
} as const;
export type ShoppingMode = (typeof SHOPPING_MODES)[keyof typeof SHOPPING_MODES];
/** Catering is stored as the intent in `behaveAs`. */
export type Intent = Exclude<ShoppingMode, 'catering'>;

/** Shopping context: mode, store and location. */
export interface UserContext {
  intent?: Intent | null;
  shopping_mode?: ShoppingMode | null;
  storeNumber?: number;
  deliveryPostalCode?: string | null;
  street_address?: string;
  city?: string;
  province?: string;
  province_short?: string;
  address_id?: Id;
  retailer_slug?: string;
  isTemporaryModify?: string | null;
}

/** An address. Only the fields in `toBody` (`account/addresses/addressesApi.ts`) are sent with a saved address. */
export interface UserAddress {
  id?: Id;
  first_name?: string;
  last_name?: string;
  phone_number?: string;
  company_name?: string;
  address1?: string;
  address2?: string | null;
  address3?: string | null;
  city?: string;
  province?: string;
  postal_code?: string;
  instructions?: string;
}

/** Result of the address validation. */
export interface AddressValidation {
  is_valid: boolean;
  suggestions: UserAddress[];
}

export interface SocialAccount {
  provider: string;
  social_email?: string;
  status: boolean;
  signature: string;
}

export interface User {
  id: number;
  ext_id?: string;
  href?: string;
  /** "trial": guest. */
  status: 'trial' | 'complete';
  first_name?: string;
  last_name?: string;
  email?: string;
  /** "MM/DD/YYYY" */
  birthday?: string | null;
  gender?: string;
  store?: Store;
  context?: UserContext;
  delivery_address?: UserAddress;
  billing_address?: UserAddress;
  /** Name of the property with the primary phone number. */
  primary_number_key?: string;
  home_phone_number?: string;
  mobile_phone_number?: string;
  work_phone_number?: string;
  other_phone_number?: string;
  loyalty_cards?: LoyaltyCard[];
  segment_trial_id?: string | null;
  has_changed_store?: boolean;
  always_allow_substitution?: boolean;
  social_accounts?: SocialAccount[];
  /** Subscriptions of the retailer's plans. */
  subscription?: { name: string; end_date: string } | null;
  ext_data?: { employee_id?: string; IS_BUSINESS?: boolean; CARD_NUMBER?: string; [key: string]: unknown };
  tl_linked?: boolean;
  tl_user_id?: string | null;
  tl_imported?: boolean;
  tl_import_opt_out?: boolean;
  trigger_tl_account_import?: boolean;
  skip_tl_account_import?: boolean;
  tl_account_import_result?: unknown;
  session_token?: string;
}
