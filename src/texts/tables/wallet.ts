/*
 * Wording for choosing a payment method and for refunds. Only txt494 takes an argument, the
 * amount, which follows the peso sign in bold.
 */
import { bold, createRichText, numberArg } from '../rich';
import type { TextTable } from '../TextTable';

export const wallet = {
  txt487: 'Choose from payment methods',
  txt488: 'Payments to doctors are coursed through “Pendrasil”',
  txt491: 'GCash',
  txt493: 'What if they don’t confirm?',
  txt494: createRichText(
    'Body1',
    'No worries! Your payment of ',
    bold('₱', numberArg(0)),
    ' is refundable (processing fee may apply).',
  ),
} satisfies TextTable;
