/** Formats an amount as "$1,003.99". */
export function formatCurrency(amount: number | string) {
  const dollars = Number(amount);
  // `Intl.NumberFormat` takes as long to create on a phone as a request. `toPrecision` removes floating point errors,
  // so that half a cent is rounded up.
  const cents = Math.round(Number((Math.abs(dollars) * 100).toPrecision(15)));
  const digits = (cents / 100).toFixed(2).replace(/\B(?=(\d{3})+\.)/g, ',');
  return `${dollars < 0 ? '-' : ''}$${digits}`;
}
