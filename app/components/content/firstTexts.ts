export const firstContentTexts = {
  homeOrdersHeader: 'My Orders',
  loginToViewOrders: 'Log in to view your orders',
  metaTagDescription: '',
  noOrders: 'You have no orders',
  quickLink: 'Quick Link',
  quickLinks: 'Quick Links',
  savedRecipes: {
    browseRecipes: 'Browse Recipes',
    noSavedRecipes: 'You have no saved recipes',
    promptPrimary: 'Want to make this? Save this recipe!',
    promptSecondary: 'Want to make this? Save this for later!',
    savedBy: 'Saved by',
    savedRecipe: 'Saved',
    savedRecipes: 'Saved Recipes',
    saveRecipe: 'Save Recipe',
  },
  shopBy: 'Shop By',
  shopByAisle: 'Shop By Aisle',
  tag: 'Tag',
  viewAll: 'View All',
  viewMore: 'View more',
  yourTimeslot: 'Your Time Slot',
};

/** What screen readers say. */
export const firstContentAria = {
  loadingImage: 'Loading image',
};
