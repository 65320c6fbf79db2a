/**
 * Holds the shell's texts for error pages, maintenance and loading. The error page composes its
 * keys from the status code, as in `http403Title` and `http403Message`, so a search for the full
 * key doesn't find that use, and renaming one breaks the page. Each code needs both a title and a
 * message.
 */
export const firstShellTexts = {
  clientName: 'Dunmore',
  http403Message: 'This page is not open to you. If you think it should be, please contact customer service.',
  http403Title: 'No entry here',
  http404Message: 'We looked in every aisle, but this page is not on our shelves. The link may be old or mistyped.',
  http404Title: 'Page not found',
  http503Message: 'This part of the shop is taking a short break. Please try again in a few minutes.',
  http503Title: 'Back in a moment',
  loadingOrder: 'Loading Order',
  loadingOrderMessage: 'Please wait while we load your order...',
  loadingPage: 'Loading the page',
  moduleLoadFailed: 'Failed to load module.',
  reload: 'Reload',
  siteDown: 'We’re sorry. Our site is down temporarily.',
  siteDownMessage: "Please check back later. We'll be back as soon as possible to serve you better.",
  /** Stands after the title of every page, in place of the client's name. */
  titleTagDescription: '',
  underMaintenance: 'We are temporarily down for maintenance.',
  underMaintenanceMessage:
    "Please check back later. We'll be back as soon as possible to serve you better. Thank you for your patience.",
};
