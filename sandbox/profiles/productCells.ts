import type { Profile } from './profile';

const config = {
  disableAisles: false,
  disablePriceAlerts: false,
  disableProductTileProductReco: false,
  enableCustomOfferBadges: true,
  enableOutOfStockUIBehaviour: true,
  enableProductDetailsDisclaimer: true,
  productCellRecoChance: 1,
  showFeaturedLabel: true,
  showRetailerReferenceCodeOnPdp: true,
};

/** Products say and suggest all that they can. */
export const fullCells: Profile = { config: { ...config, disableUserRating: false } };

/** The other look of products: badges in a row of their own, and a small cart button on the picture. */
export const labelledCells: Profile = {
  config: {
    ...config,
    enableTrelliscoProductCell: true,
    enableTrelliscoProductCellLabels: true,
    userReviews: { enabled: true },
  },
};
