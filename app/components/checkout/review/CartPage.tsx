/** The cart, looked over once more before it is ordered. */
export function CartPage() {
  return null;
}
