/*
 * Describes the registered test shoppers as plain data, each with a home store, a partial user
 * record, an address list and a flag for past activity. The keys of the table also form the type
 * `ShopperSeedName`, so a new entry becomes a valid name without further edits.
 */
import type { User, UserAddress } from '../../app/shared/records/user';

/** Initial data of a registered test shopper. */
export interface ShopperSeed {
  about: string;
  /**
   * Has to be an id from `storeSeeds`; the type accepts any number.
   */
  storeId: number;
  /**
   * Partial because a new shopper may have nothing but an email, as with noah. Code that reads
   * names, phone numbers or loyalty cards must allow for their absence.
   */
  user: Partial<User>;
  addresses: UserAddress[];
  /** Has orders, saved lists, price alerts and item comments. */
  hasHistory: boolean;
}

/** For the storefront's own login form. The retailer's login page needs no password. */
export const SEED_PASSWORD = 'groceries1';

/**
 * Used as emma's delivery address and as the first entry of her list, both being this same object.
 * Her second address is a copy with four fields replaced.
 */
const home: UserAddress = {
  first_name: 'Emma',
  last_name: 'Carter',
  phone_number: '9195550142',
  address1: '418 Westwood Drive',
  address2: '',
  city: 'Chapel Hill',
  province: 'NC',
  postal_code: '27516',
  instructions: 'Please ring at the side door.',
};

/**
 * `satisfies` checks each entry but keeps the literal keys; an annotation as `Record<string,
 * ShopperSeed>` would turn `ShopperSeedName` into plain `string`. Some values must agree within an
 * entry: `primary_number_key` names the field that holds the phone number, and olivia's card
 * number appears twice. Emma's 1234 points contain two full steps of 500, in line with her
 * previous mark of 1000 and earnings of 2 × 5 = 10.
 */
export const shopperSeeds = {
  emma: {
    about: 'Orders every week, with a loyalty card and saved lists',
    storeId: 312,
    user: {
      first_name: 'Emma',
      last_name: 'Carter',
      email: 'emma@example.com',
      primary_number_key: 'mobile_phone_number',
      mobile_phone_number: '9195550142',
      birthday: '04/12/1988',
      context: { intent: 'pickup', shopping_mode: 'pickup', deliveryPostalCode: '' },
      delivery_address: home,
      social_accounts: [
        { provider: 'google', social_email: 'emma.c@example.com', status: false, signature: 'google-emma-c' },
        { provider: 'google', social_email: 'emma@example.com', status: true, signature: 'google-emma' },
      ],
      billing_address: { address1: home.address1, city: home.city, province: home.province, postal_code: '27516' },
      loyalty_cards: [
        {
          card_number: '412345678903',
          primary_card: true,
          points_balance: 1234,
          points_increment: 500,
          earnings_increment: 5,
          previous_points_increment: 1000,
          earnings: 10,
          expiry_date: 'December 31, 2031',
          expiry_timestamp: '2031-12-31T00:00:00',
        },
      ],
    },
    addresses: [
      home,
      { ...home, address1: '200 East Franklin Street', address2: 'Suite 4', postal_code: '27514', instructions: '' },
    ],
    hasHistory: true,
  },
  noah: {
    about: 'Has just signed up and never ordered',
    storeId: 312,
    user: { email: 'noah@example.com' },
    addresses: [],
    hasHistory: false,
  },
  olivia: {
    about: 'Buys for her bakery, with delivery to Durham',
    storeId: 205,
    user: {
      first_name: 'Olivia',
      last_name: 'Reyes',
      email: 'olivia@example.com',
      primary_number_key: 'work_phone_number',
      work_phone_number: '9195550177',
      context: { intent: 'delivery', shopping_mode: 'delivery', deliveryPostalCode: '27705' },
      loyalty_cards: [{ card_number: '498765432103', primary_card: true, points_balance: 560 }],
      ext_data: { IS_BUSINESS: true, CARD_NUMBER: '498765432103' },
    },
    addresses: [
      {
        first_name: 'Olivia',
        last_name: 'Reyes',
        phone_number: '9195550177',
        address1: '1104 Broad Street',
        address2: '',
        city: 'Durham',
        province: 'NC',
        postal_code: '27705',
        instructions: '',
      },
    ],
    hasHistory: true,
  },
} satisfies Record<string, ShopperSeed>;

export type ShopperSeedName = keyof typeof shopperSeeds;
