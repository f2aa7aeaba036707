/*
 * Draws the price panel of an express booking: its test rows, then subtotal, discounts and total.
 * `useFees` supplies the calculated fees along with a failure flag and a retry callback, which are
 * handed on to whichever panel is shown, while `createTestRows` derives the rows from the booking
 * alone. Until there are calculated fees, a loading or error panel stands in, even for a booking
 * that has its own `amount`.
 */
import { Note } from '@/components/widgets/notes/Note';
import { addAmounts } from '@/core/money';
import { HPEStatusCodes } from '@/modules/orders/constants';
import { calculateHPExpressFees } from '@/modules/orders/labs/service';

import { PartnerLabLogo } from '../blocks/logos';
import { createTestRows, type ExpressBooking, type Row } from './expressTestRows';
import {
  formatAmount,
  HorizontalLine,
  ItemsHeading,
  Partnership,
  PaymentHeading,
  PendingPriceRow,
  PricePanel,
  PriceRow,
  PricesLoadingOrError,
} from './pricePanelParts';
import { useFees } from './useFees';

const toBeDetermined = 'To be determined';

export function HPExpressPaymentBreakdown({ bookingPayload: booking }: { bookingPayload: ExpressBooking }) {
  const { fees: calculatedFees, ...feesQuery } = useFees(calculateHPExpressFees, booking);
  if (!calculatedFees) return <PricesLoadingOrError {...feesQuery} />;

  const { status, amount } = booking;
  // A booking with an `amount` also contains its prices and discounts, which take precedence over `calculatedFees`.
  const shownFees = amount ? { ...calculatedFees, ...booking } : calculatedFees;
  const { subtotal, vatdiscount = 0, salesdiscount = 0 } = shownFees;
  const { rows: testRows, hasPendingPrices } = createTestRows(booking);
  // A missing `amount`, or one of 0, falls back to the sum: 3000 - 200 - 120 gives 2680.
  const total = amount || addAmounts(subtotal, -salesdiscount, -vatdiscount);
  const isUnderReview = !status || status === HPEStatusCodes.PENDING;

  return (
    <PricePanel {...feesQuery}>
      <Partnership>
        <PartnerLabLogo />
      </Partnership>
      {testRows.length > 0 && <ItemsHeading />}
      {testRows.map((row, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two tests can have the same name
        <RowItem key={index} {...row} />
      ))}
      <PaymentHeading />
      <RowItem label="Subtotal" amount={subtotal} />
      <RowItem label="VAT Discount" amount={vatdiscount} isDiscount />
      <RowItem label="SC/PWD Discount" amount={salesdiscount} isDiscount />
      <HorizontalLine />
      <PriceRow
        label="Total"
        isTotal
        value={hasPendingPrices ? toBeDetermined : formatAmount(total)}
        colour={hasPendingPrices ? 'orangeColor' : 'greenColor'}
      />
      {isUnderReview && <Note textString="Total price may change based on final test confirmations and prices." />}
    </PricePanel>
  );
}

/**
 * Pending rows are handled first, because they show words and ignore `amount` and `quantity`.
 */
function RowItem({ label, amount, quantity = 1, isDiscount, isPricePending, pendingPriceText = toBeDetermined }: Row) {
  if (isPricePending) return <PendingPriceRow label={label} value={pendingPriceText} />;
  // If `isDiscount` is undefined, the default of `formatAmount` applies, so the sign of the amount
  // decides. A price of 300 with a quantity of 2 reads "₱300.00 x 2".
  const formattedAmount = formatAmount(amount, { isDiscount });
  return <PriceRow label={label} value={quantity > 1 ? `${formattedAmount} x ${quantity}` : formattedAmount} />;
}
