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

/** Product tiles with all optional elements. */
export const fullCells: Profile = { config: { ...config, disableUserRating: false } };

/** The alternative product tiles: badges in a separate row, and a small cart button on the image. */
export const labelledCells: Profile = {
  config: {
    ...config,
    enableTrelliscoProductCell: true,
    enableTrelliscoProductCellLabels: true,
    userReviews: { enabled: true },
  },
};
