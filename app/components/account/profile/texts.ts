/*
 * Holds the English wording of the profile pages and combines it with the texts of the parent
 * folder.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * Other code reads these entries by key, so renaming one means changing its readers too:
 * `validateProfile` uses `fieldInvalid` for custom fields, and `getSaveError` takes its messages
 * from `profileValidation`. `validateProfile` also reads `requiredForm`, which is not listed here
 * and therefore has to arrive through `parentTexts`. The `aria` group keeps its own nesting, so
 * its entries are read as `texts.aria.loyaltyCard` and the like.
 */
export const texts = defineTexts(
  {
    accountDisconnected: 'Account disconnected successfully!',
    addressUpdateProfileInfo:
      'When you update your profile address, a new delivery address will be saved to your delivery address book.',
    areYouSure: 'Are you sure?',
    birthday: 'Birthday',
    connectedSocialAccounts: 'Connected Social Accounts',
    connectedSocialAccountsNone: "You don't have any connected social accounts.",
    contactAddress: 'Contact Address',
    deployDate: 'Date:',
    deployInformation: 'Deploy Information',
    deployVersion: 'Version:',
    disconnect: 'Disconnect',
    female: 'Female',
    fieldInvalid: 'Please check this field',
    gender: 'Gender',
    male: 'Male',
    otherInformation: 'Other Information',
    personalInformation: 'Personal Information',
    phoneNumbers: 'Phone Numbers',
    profileValidation: {
      birthdayInvalid: 'Please enter a valid birthday',
      emailAlreadyRegistered: 'This email is registered with another account',
      emailInvalid: 'Please enter a valid email address',
      error: 'Something went wrong',
    },
    socialAccountDisconnectConfirmText: 'Are you sure you want to disconnect your social account?',
    socialAccountDisconnectDescriptionText: 'You can always reconnect later.',
    profileUpdated: 'Updated successfully!',
    aria: {
      contactInformation: 'Contact Information',
      loyaltyCard: 'Gather & Gain Rewards',
      secondAddress: 'Second address',
    },
  },
  parentTexts,
);
