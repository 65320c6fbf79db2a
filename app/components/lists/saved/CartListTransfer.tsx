/** Offers to bring the goods along between the cart and the in-store list. This build brings none along. */
export function CartListTransfer() {
  return null;
}
