/*
 * Holds the English texts of the recipe components, with flat keys next to the groups `recipe` and
 * `aria`. The object goes to `defineTexts` together with the texts of the shell, which are its
 * parent.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../../shell/texts';

/**
 * Some wordings occur under two keys and have to be changed in both:
 * `recipeProductsFeaturedMealkit` and `recipe.mealkit` are the same, while `recipeReadyIn` differs
 * from `recipe.readyIn` only by its colon.
 */
export const texts = defineTexts(
  {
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
    recipe: {
      cook: 'Cook',
      firstToSave: 'Be the first to save this!',
      mealkit: 'Get The Meal Kit',
      next: 'Next',
      people: 'people',
      person: 'person',
      prep: 'Prep',
      previous: 'Prev',
      readyIn: 'Ready In',
      servings: 'Servings',
      shopIngredients: 'Shop Ingredients',
      step: 'Step',
    },
    aria: {
      recipeDetails: 'Recipe Details',
      saveRecipe: 'Save Recipe',
      toggleSaveRecipe: 'Toggle Save Recipe',
      unsaveRecipe: 'Unsave Recipe',
    },
  },
  parentTexts,
);
