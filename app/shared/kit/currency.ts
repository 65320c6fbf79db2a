/** An amount as "$1,003.99". Totals of carts come as decimal texts. */
export function formatCurrency(amount: number | string) {
  const dollars = Number(amount);
  // By hand: a phone needs as long as for a request to make the browser's own formatter. Half a cent counts as a whole one,
  // also where the computer holds a trace less of it.
  const cents = Math.round(Number((Math.abs(dollars) * 100).toPrecision(15)));
  const digits = (cents / 100).toFixed(2).replace(/\B(?=(\d{3})+\.)/g, ',');
  return `${dollars < 0 ? '-' : ''}$${digits}`;
}
