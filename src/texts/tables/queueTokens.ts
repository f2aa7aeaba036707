/*
 * Wording for order buttons by delivery speed, and for a duplicate profile.
 */
import type { TextTable } from '../TextTable';

export const queueTokens = {
  txt250: 'Press to Order\n(Next-Day Delivery)',
  txt265: 'Press to Order\n(Same-Day Delivery)',
  txt596: 'You already have this profile',
} satisfies TextTable;
