/** Invites shoppers with a phone to install the app. There is no picture for it: it never shows. */
export function MobileAppPromotionBanner() {
  return null;
}
