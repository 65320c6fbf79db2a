import type { Profile } from './profile';

/** Recipes, reviews of products and recipes, and the retailer's articles. */
export const recipes: Profile = {
  config: (outsideUrl) => ({
    disableRecipes: false,
    enableRecipeSearch: true,
    dotComModule: { enableSearch: true },
    contentSearchService: { props: { url: outsideUrl } },
    userReviews: { enabled: true, termsOfUseUrl: `${outsideUrl}/articles/how-we-handle-reviews` },
  }),
};
