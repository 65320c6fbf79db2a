export const contentTexts = {
  cookingMode: 'Cooking Mode',
  enterCookingMode: 'Enter Cooking Mode',
  exitCookingMode: 'Exit Cooking Mode',
  flyerPreviewLiveHeader: 'Live Deals',
  flyerPreviewMessage:
    'Any deals listed on the ad will only be available during the dates specified. Any product added to your cart before the deals go live will be added at its current pricing.',
  flyerPreviewUpcomingHeader: 'Preview a Future Weekly Ad',
  homeOrdersHeader: 'My Orders',
  loginToViewOrders: 'Log in to view your orders',
  metaTagDescription: '',
  noOrders: 'You have no orders',
  nutritionInformationShort: 'Nutrition',
  quickLinks: 'Quick Links',
  recipeDirections: 'Directions',
  recipeProductsFeaturedFresh: 'Featured Fresh Ingredients',
  recipeProductsFeaturedMealkit: 'Get The Meal Kit',
  recipeProductsFeaturedMealkitOptions: 'Meal Options',
  recipeProductsFeaturedOther: 'Featured Recipe Ingredients',
  recipeProductsFeaturedPantry: 'Featured Pantry Ingredients',
  recipeProductsFeaturedTitle: 'Make From Scratch',
  recipeReadyIn: 'Ready In:',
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
  shopThisRecipe: 'Shop This Recipe',
  viewAll: 'View All',
  viewMore: 'View more',
  yourTimeslot: 'Your Time Slot',
};

/** What screen readers say. */
export const contentAria = {
  loadingImage: 'Loading image',
};
