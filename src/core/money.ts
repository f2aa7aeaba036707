type Amount = number | string | null | undefined | false;

/** "₱1,234.50"; nothing for a missing amount. An empty symbol gives the bare amount. */
export function formatMoney(amount: Amount, symbol = '₱'): string {
  const value = typeof amount === 'number' ? amount : Number.parseFloat(amount || '');
  if (Number.isNaN(value)) return '';
  return symbol + value.toFixed(2).replace(/\B(?=(\d{3})+\.)/g, ',');
}

/** For a price: one that didn't come is never ₱0.00. */
export const formatPrice = (amount: Amount, symbol = '₱'): string => formatMoney(amount, symbol) || `${symbol}--`;

/** There is no sum without its main amount; the others may be missing. */
export const sumOf = (main: number | undefined, ...others: (number | undefined)[]): number | undefined =>
  main === undefined ? undefined : toCentavos(others.reduce<number>((sum, amount = 0) => sum + amount, main));

/** 530.1 and 20.2 make 550.3000000000001. */
const toCentavos = (amount: number) => Math.round(amount * 100) / 100;
