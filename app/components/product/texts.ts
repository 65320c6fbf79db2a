export const productTexts = {
  addItems: 'Add Items',
  addPriceAlert: 'Add Price Alert',
  addXItem: 'Add ${itemCount} Item',
  addXItems: 'Add ${itemCount} Items',
  crvTitle: 'CRV',
  hour: 'Hour',
  hourPlural: 'Hours',
  ingredients: 'Ingredients',
  minute: 'Minute',
  minutePlural: 'Minutes',
  noProductsInList: 'There are no products in your list.',
  noRelatedProducts: 'No related products found',
  nutritionDisclaimer: '',
  nutritionFacts: {
    amount: 'Amount',
    dailyValue: '% Daily Value',
    nutrient: 'Nutrient',
    title: 'Nutrition Facts',
  },
  nutritionInformation: 'Nutrition Information',
  nutritionInformationServing: '${title} is per serving',
  prepTime: 'Prep Time',
  prepTimeUnavailableTimeslotMessage:
    'You can still add this item to your cart. Please reserve a new time slot at checkout.',
  productDetailsDisclaimerText:
    'Product information or packaging displayed may not be current or complete. Always refer to the physical product for the most accurate information and warnings. For additional information, contact the retailer or manufacturer. *Actual weight may vary based on seasonality and other factors. Estimated price is approximate and provided only for reference.',
  regularPrice: 'regular price',
  relatedOffers: 'Related Offers',
  relatedProducts: 'May We Suggest',
  removePriceAlert: 'Remove Price Alert',
  retailerReferenceCode: 'Retailer Reference Code:',
  reviews: 'Reviews',
  saveForLaterListAdd: 'Create List',
  saveForLaterListCreateNew: 'Create New List',
  scanMoreItems: 'Scan More Items',
  servingPerContainer: 'Servings Per Container ${amount}',
  servingSize: 'Serving Size ${amount}',
  showLess: 'Show Less',
  showMore: 'Show More',
  termsAndConditions: 'Terms & Conditions',
  unavailableWithYourTimeslot: 'Unavailable With Your Time Slot',
};

/** What screen readers say. */
export const productAria = {
  goToList: 'Go to list',
  goToSlide: 'Go to slide ${index}',
  productImageCarousel: 'Product image carousel',
  productImageCarouselInstructions:
    'This is a product image carousel with ${number} slides. Activate them by selecting thumbnails below.',
};
