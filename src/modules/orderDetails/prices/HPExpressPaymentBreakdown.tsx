import { Note } from '@/components/widgets/notes/Note';
import { addAmounts } from '@/core/money';
import { HPEStatusCodes } from '@/modules/orders/constants';
import { calculateHPExpressFees } from '@/modules/orders/labs/service';

import { PartnerLabLogo } from '../blocks/logos';
import { type ExpressBooking, type Row, testRowsOf } from './expressRows';
import {
  ItemsHeading,
  moneyText,
  NoPrices,
  OpenPriceRow,
  Partnership,
  PaymentHeading,
  PricePanel,
  PriceRow,
  Rule,
} from './panelParts';
import { useFees } from './useFees';

const toBeDetermined = 'To be determined';

/** What an express booking costs, by the back end's figures. */
export function HPExpressPaymentBreakdown({ bookingPayload }: { bookingPayload: ExpressBooking }) {
  const { fees, ...request } = useFees(calculateHPExpressFees, bookingPayload);
  if (!fees) return <NoPrices {...request} />;

  const { status, amount } = bookingPayload;
  // An order's own figures are the ones that add up to its amount.
  const { subtotal, vatdiscount = 0, salesdiscount = 0 } = amount ? { ...fees, ...bookingPayload } : fees;
  const { rows, hasTBD } = testRowsOf(bookingPayload);
  const total = amount || addAmounts(subtotal, -salesdiscount, -vatdiscount);
  const isOpen = !status || status === HPEStatusCodes.PENDING;

  return (
    <PricePanel {...request}>
      <Partnership>
        <PartnerLabLogo />
      </Partnership>
      {rows.length > 0 && <ItemsHeading />}
      {rows.map((row, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two tests may have one name
        <RowItem key={place} {...row} />
      ))}
      <PaymentHeading />
      <RowItem label="Subtotal" amount={subtotal} />
      <RowItem label="VAT Discount" amount={vatdiscount} asDiscount />
      <RowItem label="SC/PWD Discount" amount={salesdiscount} asDiscount />
      <Rule />
      <PriceRow
        label="Total"
        look="Title3"
        value={hasTBD ? toBeDetermined : moneyText(total)}
        colour={hasTBD ? 'orangeColor' : 'greenColor'}
      />
      {isOpen && <Note textString="Total price may change based on final test confirmations and prices." />}
    </PricePanel>
  );
}

function RowItem({ label, amount, quantity = 1, asDiscount, tbd, tbdText = toBeDetermined }: Row) {
  if (tbd) return <OpenPriceRow label={label} value={tbdText} />;
  return <PriceRow label={label} value={moneyText(amount, asDiscount) + (quantity > 1 ? ` x ${quantity}` : '')} />;
}
