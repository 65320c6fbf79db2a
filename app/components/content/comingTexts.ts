import { wording } from '../../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  cookingMode: 'Cooking Mode',
  enterCookingMode: 'Enter Cooking Mode',
  exitCookingMode: 'Exit Cooking Mode',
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
});
