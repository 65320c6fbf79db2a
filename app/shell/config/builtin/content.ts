/** What the home page and the shop's own pages show beside goods. */
export const contentConfig = {
  chatIntegration: {
    enabled: true,
    type: 'rasa',
    scriptSrc: '',
    parameters: { 'data-endpoint': '', 'data-env': '', id: 'dmRasaChatbot' } as Record<string, string>,
  },
  enableShopPlacementSlots: true,
  flyerPreviewOverlapDays: 0,
  hideFlyerPreviewMessage: false,
  showPreviewFlyerAsDefault: false,
  showFlyerPdfInSpecialsFlyerCollection: false,
  recipeMobileHeaderSettings: { inclueNavCart: false, inclueRecipeName: false },
  savedRecipesIcon: 'icon-recipes',
  savedRecipesSaveIcon: 'saved-for-later',
  savedRecipesMenuIcon: null as string | null,
  enableShowIdleMessage: false,
  /** The size is in bytes. */
  imageUploadRestrictions: { size: 10000000, types: ['image/png', 'image/jpeg', 'image/gif', 'application/pdf'] },
};
