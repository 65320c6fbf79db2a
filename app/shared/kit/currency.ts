let dollars: Intl.NumberFormat | undefined;

/** An amount as "$3.99". Totals of carts come as decimal texts. */
export function formatCurrency(amount: number | string) {
  // Made when the first price shows: it takes a phone as long as half a request.
  dollars ??= new Intl.NumberFormat('en-US', { style: 'currency', currency: 'USD' });
  return dollars.format(Number(amount));
}
