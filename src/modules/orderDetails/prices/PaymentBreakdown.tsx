/*
 * Draws the price panel of a home visit: partner logos, one row per distinct test, fees, discounts
 * and total. The booking's tests decide which laboratories appear and whether fees are requested
 * at all. `useFees` then delivers calculated fees, which the booking's own fees can override, and
 * `calculateTestItems` groups the tests into rows. A row with a pending price also hides the
 * subtotal and the total, unless the booking has a final amount.
 */
import { addAmounts, formatMoney } from '@/core/money';
import { PC_vxhomeservicelabsStatusCodes as statusCodes } from '@/modules/orders/constants';
import { calculateHomeServiceLabsFees } from '@/modules/orders/service';
import { Language } from '@/texts/Language';

import { PartnerProcessors } from './PartnerProcessors';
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
import {
  getTests,
  type HomeBooking,
  processedByList,
  providersEnumerator,
  SpecificTestID__OtherLabTests,
} from './providers';
import { useFees } from './useFees';

/** Debounces the requests for the fees while the patient changes the booking. */
const requestDelayMs = 1000;

/** The price of a home visit of the laboratory. */
export function PaymentBreakdown({ bookingPayload: booking }: { bookingPayload: HomeBooking }) {
  const { providers, hasTests } = providersEnumerator(booking);
  // Hooks have to run in the same order on each render, so this call comes before the early
  // returns. Without tests it gets undefined in place of the booking.
  const { fees, ...feesQuery } = useFees(calculateHomeServiceLabsFees, hasTests ? booking : undefined, {
    delayMs: requestDelayMs,
  });
  if (!hasTests) return null;
  if (!fees) return <PricesLoadingOrError {...feesQuery} />;

  const { status = 0, amount } = booking;
  // After the laboratory's review, `booking` contains the final fees, which can differ from the calculated `fees`.
  const finalAmount = status > statusCodes.PENDING ? amount : undefined;
  // The spread order lets the booking win, while fees that it lacks still come from the
  // calculation.
  const currentFees = finalAmount ? { ...fees, ...booking } : fees;
  const { subtotal, vatdiscount = 0, salesdiscount = 0 } = currentFees;
  // `??` keeps a fee of 0 in the booking. With `||`, a waived fee would be replaced by the
  // calculated one, such as 350.
  const homeServiceFee = booking.homeservicefee ?? fees.homeservicefee ?? 0;
  const transportationFee = booking.transpofee ?? fees.transpofee ?? 0;
  const total = finalAmount || addAmounts(subtotal, -vatdiscount, -salesdiscount, homeServiceFee, transportationFee);
  const items = calculateTestItems(booking);
  // A final amount covers all tests, so a pending item no longer hides the total.
  const isTotalUnknown = !finalAmount && items.some(({ isPricePending }) => isPricePending);
  // These props are spread last in their rows, so they replace `value` and `colour` there.
  // Spreading undefined changes nothing.
  const unknownPriceProps = isTotalUnknown ? ({ value: '--', colour: 'carrotOrange' } as const) : undefined;

  return (
    <PricePanel {...feesQuery}>
      {processedByList(providers).length > 0 && (
        <Partnership>
          <PartnerProcessors providers={providers} />
        </Partnership>
      )}
      <ItemsHeading />
      {items.map(({ key, name, unitPrice, quantity, isPricePending }) =>
        isPricePending ? (
          <PendingPriceRow key={key} label={name} value={`To be determined upon confirmation / x${quantity}`} isLong />
        ) : (
          <PriceRow key={key} label={name} value={`${formatMoney(unitPrice) || '--'} x ${quantity}`} />
        ),
      )}
      <PaymentHeading />
      <PriceRow label={Language.get('txt801')} value={formatAmount(subtotal)} {...unknownPriceProps} />
      <PriceRow label={Language.get('txt802')} value={formatAmount(vatdiscount, { isDiscount: true })} />
      <PriceRow label={Language.get('txt803')} value={formatAmount(salesdiscount, { isDiscount: true })} />
      <PriceRow label={Language.get('txt800')} value={formatAmount(homeServiceFee)} />
      <PriceRow label="Transportation Fee" value={formatAmount(transportationFee)} />
      <HorizontalLine />
      <PriceRow
        label={Language.get('txt468')}
        value={formatAmount(total)}
        isTotal
        colour="mountainGreen"
        {...unknownPriceProps}
      />
    </PricePanel>
  );
}

/**
 * `unitPrice` may be missing without making the price pending: only 0 or the id of the other lab
 * tests does that.
 */
type TestItem = { key: string; name: string; unitPrice?: number; quantity: number; isPricePending: boolean };

/** Returns an item for each test, with its quantity for all patients. Tests without a price come last. */
function calculateTestItems(booking: HomeBooking): TestItem[] {
  const itemsByKey = new Map<string, TestItem>();
  for (const { testId, id = '', name, title, unitPrice } of getTests(booking)) {
    const testKey = testId || id;
    const previousQuantity = itemsByKey.get(testKey)?.quantity ?? 0;
    // Setting an existing key keeps its place in the map but takes the name and price of the
    // latest test. Sugar, Swab, Sugar becomes Sugar x 2, then Swab x 1.
    itemsByKey.set(testKey, {
      key: testKey,
      name: name || title || 'Unknown',
      unitPrice,
      quantity: previousQuantity + 1,
      isPricePending: testKey === SpecificTestID__OtherLabTests || unitPrice === 0,
    });
  }
  const items = [...itemsByKey.values()];
  const pricedItems = items.filter(({ isPricePending }) => !isPricePending);
  const itemsWithPendingPrice = items.filter(({ isPricePending }) => isPricePending);
  // Both filters keep the order of the map, so items stay in booking order within each group.
  return [...pricedItems, ...itemsWithPendingPrice];
}
