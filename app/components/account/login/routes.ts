import type { PageRoute } from '../../../shell/lazyLoading';

/** Addresses for mails, host pages and the retailer's site that ask for a sign-in, a sign-out or a new password. They lead on. */
export const entryRoutes: PageRoute[] = [
  { name: 'main.login', url: '/login?redirect&norender' },
  { name: 'main.register', url: '/register?redirect' },
  { name: 'main.logout', url: '/logout?redirect&norender' },
  { name: 'main.forgotPassword', url: '/forgot-password' },
  { name: 'main.changePasswordGigya', url: '/change-password-gigya?pwrt' },
];

/** Those that stay, with a form. */
export const formRoutes: PageRoute[] = [
  { name: 'main.changePassword', url: '/change-password?resetToken' },
  { name: 'main.socialSignOn', url: '/social-sign-on?redirect' },
];
