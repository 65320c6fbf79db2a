import { texts as above } from '../../shell/texts';
import { wording } from '../../shell/wording';

/** The account's pages, and what its forms call the fields of a person and of an address. */
export const texts = wording(
  {
    accountDetails: 'Account Details',
    addressLine1: 'Address 1',
    addressLine2: 'Address 2',
    addressLine3: 'Address 3',
    city: 'City',
    email: 'Email',
    firstName: 'First name',
    lastName: 'Last name',
    notificationPreferences: 'Notification Preferences',
    phone: 'Phone',
    postalCode: 'Zip code',
    province: 'State',
    rateProducts: 'Rate Products',
    requiredFieldsMessage: '* indicates a required field',
    requiredForm: {
      address: 'Please enter your address',
      city: 'Please enter a city',
      email: 'A valid email is required',
      emailMaxLength: 'Email must be less than 180 characters',
      firstName: 'Please enter your first name',
      firstNameMaxLength: 'First name must be less than 35 characters',
      firstNamePattern: 'First name must not contain symbols',
      houseAccount: 'House account must be ${digitLength} digits',
      houseAccountInvalid: 'Card number is invalid',
      lastName: 'Please enter your last name',
      lastNamePattern: 'Last name must not contain symbols',
      password: 'A password is required',
      phone: 'A valid phone number is required',
      postalCode: 'Please enter a zip code',
      province: 'Please enter a state',
    },
    streetAddress: 'Street Address',
    subscription: 'Subscription',
    substitutionPreferences: 'Substitution Preferences',
    aria: {
      email: 'Email',
      firstName: 'First name',
      lastName: 'Last name',
      required: 'Required',
    },
  },
  above,
);
