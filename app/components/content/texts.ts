/**
 * Holds the English wording for recipes, the cooking mode and the preview of a weekly ad. The
 * values are plain strings without placeholders, so that nothing has to be filled in before they
 * are shown.
 */
export const contentTexts = {
  cookingMode: 'Cooking Mode',
  enterCookingMode: 'Enter Cooking Mode',
  exitCookingMode: 'Exit Cooking Mode',
  flyerPreviewLiveHeader: 'Live Deals',
  flyerPreviewMessage:
    'Any deals listed on the ad will only be available during the dates specified. Any product added to your cart before the deals go live will be added at its current pricing.',
  flyerPreviewUpcomingHeader: 'Preview a Future Weekly Ad',
  nutritionInformationShort: 'Nutrition',
  recipeDirections: 'Directions',
  recipeProductsFeaturedFresh: 'Featured Fresh Ingredients',
  recipeProductsFeaturedMealkit: 'Get The Meal Kit',
  recipeProductsFeaturedMealkitOptions: 'Meal Options',
  recipeProductsFeaturedOther: 'Featured Recipe Ingredients',
  recipeProductsFeaturedPantry: 'Featured Pantry Ingredients',
  recipeProductsFeaturedTitle: 'Make From Scratch',
  recipeReadyIn: 'Ready In:',
  shopThisRecipe: 'Shop This Recipe',
};
