/** Offers to bring the goods along between the cart and the in-store list. Nothing is brought along yet. */
export function CartListTransfer() {
  return null;
}
