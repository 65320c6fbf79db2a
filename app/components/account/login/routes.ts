import type { PageRoute } from '../../../shell/lazyLoading';

/**
 * URLs for emails, host pages and the retailer's web site. They open a login, a logout or the form for a new password
 * and then redirect.
 */
export const entryRoutes: PageRoute[] = [
  { name: 'main.login', url: '/login?redirect&norender' },
  { name: 'main.register', url: '/register?redirect' },
  { name: 'main.logout', url: '/logout?redirect&norender' },
  { name: 'main.forgotPassword', url: '/forgot-password' },
  { name: 'main.changePasswordGigya', url: '/change-password-gigya?pwrt' },
];

/** Pages with a form. */
export const formRoutes: PageRoute[] = [
  { name: 'main.changePassword', url: '/change-password?resetToken' },
  { name: 'main.socialSignOn', url: '/social-sign-on?redirect' },
];
