const dollars = new Intl.NumberFormat('en-US', { style: 'currency', currency: 'USD' });

/** An amount as "$3.99". Totals of carts come as decimal texts. */
export const formatCurrency = (amount: number | string) => dollars.format(Number(amount));
