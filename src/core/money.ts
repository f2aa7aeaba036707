type Amount = number | string | null | undefined | false;

/** Formats an amount, such as "₱1,234.50". Returns '' for a missing or invalid amount. */
export function formatMoney(amount: Amount, symbol = '₱'): string {
  const value = typeof amount === 'number' ? amount : Number.parseFloat(amount || '');
  if (Number.isNaN(value)) return '';
  // Adds a comma before each group of three digits in front of the decimal point.
  const withThousandsSeparators = value.toFixed(2).replace(/\B(?=(\d{3})+\.)/g, ',');
  return symbol + withThousandsSeparators;
}

/** Formats a price. Returns "₱--" for a missing price. */
export const formatPrice = (amount: Amount, symbol = '₱'): string => formatMoney(amount, symbol) || `${symbol}--`;

/** Formats an amount for a sentence that already contains the "₱". Omits zero centavos: "1530", but "549.50". */
export const formatShortPesos = (amount: number): string =>
  Number.isInteger(amount) ? String(amount) : amount.toFixed(2);

/** Adds up amounts. Returns `undefined` if the main amount is missing. Other missing amounts count as 0. */
export function addAmounts(
  mainAmount: number | undefined,
  ...otherAmounts: (number | undefined)[]
): number | undefined {
  if (mainAmount === undefined) return undefined;
  return otherAmounts.reduce<number>((sum, amount = 0) => sum + amount, mainAmount);
}
