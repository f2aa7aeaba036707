type Amount = number | string | null | undefined | false;

/** "₱1,234.50"; nothing for a missing amount. An empty symbol gives the bare amount. */
export function formatMoney(amount: Amount, symbol = '₱'): string {
  const value = typeof amount === 'number' ? amount : Number.parseFloat(amount || '');
  if (Number.isNaN(value)) return '';
  return symbol + value.toFixed(2).replace(/\B(?=(\d{3})+\.)/g, ',');
}
