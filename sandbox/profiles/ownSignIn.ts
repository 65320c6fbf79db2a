import type { Profile } from './profile';

/** Shoppers sign in and sign up on the storefront's own forms. */
export const ownSignIn: Profile = { config: { auth: { serviceName: '' } } };
