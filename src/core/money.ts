type Amount = number | string | null | undefined | false;

/** "₱1,234.50"; nothing for a missing amount. An empty symbol gives the bare amount. */
export function formatMoney(amount: Amount, symbol = '₱'): string {
  const value = typeof amount === 'number' ? amount : Number.parseFloat(amount || '');
  if (Number.isNaN(value)) return '';
  return symbol + value.toFixed(2).replace(/\B(?=(\d{3})+\.)/g, ',');
}

/** For a price: one that didn't come is never ₱0.00. */
export const formatPrice = (amount: Amount, symbol = '₱'): string => formatMoney(amount, symbol) || `${symbol}--`;

/** For the sentences that name whole pesos shortly, after a "₱" of their own: "1530", but "549.50". */
export const formatShortPesos = (amount: number): string =>
  Number.isInteger(amount) ? String(amount) : amount.toFixed(2);

/** There is no sum without its main amount; the others may be missing. */
export const addAmounts = (main: number | undefined, ...others: (number | undefined)[]): number | undefined =>
  main === undefined ? undefined : others.reduce<number>((sum, amount = 0) => sum + amount, main);
