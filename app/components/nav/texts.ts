export const navTexts = {
  addItemsToOrder: 'Add Items To Order',
  discardChanges: 'Discard Changes',
  km: 'km',
  m: 'm',
  modifyingOrderInstructions: 'Complete checkout to update your order',
  modifyingOrderNumber: 'Modifying Order #${orderId}',
  orderCantBeModified: 'Your order can no longer be modified.',
  selectModeOfShopping: 'Select mode of shopping',
};

/** What screen readers say. */
export const navAria = {
  breadcrumbTrail: 'breadcrumbs',
  carouselInstructionsHeroBanner:
    'This is a carousel with ${count} slides. Activate them by selecting the slide dots below.',
  goToAppStore: 'Go to App Store',
  searchCategories: 'search categories',
  slideNumberOfCount: 'Slide ${number} of ${count}',
};
