/**
 * Holds labels for home, quick links and saved recipes as plain objects, not passed through
 * `defineTexts`.
 */
export const firstContentTexts = {
  homeOrdersHeader: 'My Orders',
  metaTagDescription: '',
  quickLink: 'Quick Link',
  quickLinks: 'Quick Links',
  savedRecipes: {
    savedRecipes: 'Saved Recipes',
  },
  shopBy: 'Shop By',
  tag: 'Tag',
  yourTimeslot: 'Your Time Slot',
};

/** What screen readers say. */
export const firstContentAria = {
  loadingImage: 'Loading image',
};
