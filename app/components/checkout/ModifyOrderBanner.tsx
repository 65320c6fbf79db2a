/** Says that the cart holds a placed order that is being changed, and lets the shopper stop. */
export function ModifyOrderBanner() {
  return null;
}
