/*
 * Checks both price breakdowns against a sandbox server, and the express test rows directly. Most
 * tests set the server's next answer with `addFault`, open a component and read the amounts beside
 * their labels. The order matters: an answer has to be in place before the render, click or
 * booking change that requests it. Expected totals follow from the shared `fees`, whose subtotal
 * less discounts is 3000 - 120 - 200 = 2680.
 */
import { openComponent } from '@test/openRoute';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';

import { createTestRows, type ExpressBooking } from './expressTestRows';
import { HPExpressPaymentBreakdown } from './HPExpressPaymentBreakdown';
import { PaymentBreakdown } from './PaymentBreakdown';
import { SpecificTestID__COVIDPCR_AMPLify, SpecificTestID__OtherLabTests } from './providers';

/**
 * Relies on the value being the element right after its label in a price row. `getByText` throws
 * if the label is missing or occurs twice.
 */
const getAmount = (label: string) => screen.getByText(label).nextElementSibling?.textContent;
/**
 * `total` is deliberately unlike the sum of the other fees: a component that showed it would
 * display 1 and fail.
 */
const fees = { result: 1, subtotal: 3000, vatdiscount: 120, salesdiscount: 200, homeservicefee: 350, total: 1 };

/**
 * Assigned while `ChangingExpressBooking` renders, so a test can call it only after opening that
 * component.
 */
let changeBooking: (booking: ExpressBooking) => void;
function ChangingExpressBooking() {
  const [booking, setBooking] = useState<ExpressBooking>({ orderData: [] });
  changeBooking = setBooking;
  return <HPExpressPaymentBreakdown bookingPayload={booking} />;
}

beforeEach(async () => {
  await sandbox.delete('/calls');
  await signIn();
});

describe('the prices of a home visit', () => {
  const path = '/api/homeservicelabs/account/calculateprice';
  const sugarTest = { testId: 'a', name: 'Sugar', unitPrice: 1500, provider: 'dirazoruv' };
  // The provider says Dirazoruv, but the test id takes precedence and assigns this test to
  // AMPLify.
  const swabTest = { testId: SpecificTestID__COVIDPCR_AMPLify, name: 'Swab', unitPrice: 1, provider: 'dirazoruv' };

  it('are shown after a retry, and combine the calculated fees with those of the order', async () => {
    await sandbox.addFault({ path, status: 500 });
    const patients = [{ orderData: [sugarTest] }, { orderData: [sugarTest, swabTest] }];
    // The fee of 0 has to win over the calculated 350. Otherwise the total would be 3030 instead
    // of 2680.
    const booking = { homeservicefee: 0, orderData: patients };
    openComponent(() => <PaymentBreakdown bookingPayload={booking} />);
    const retryButton = await screen.findByRole('button', { name: 'Retry' });
    expect(screen.queryByText(/₱/)).toBeNull();

    // The successful answer must be ready before the click, because the click sends the request.
    await sandbox.addFault({ path, status: 200, body: fees });
    await userEvent.click(retryButton);
    await screen.findByText('TOTAL');
    // Sugar is taken by two patients and so has one row with "x 2". Neither the booking nor the
    // fees contain a transportation fee, which therefore shows as 0.
    expect(['Sugar', 'VAT Discount', 'Home Service Fee', 'Transportation Fee', 'TOTAL'].map(getAmount)).toEqual([
      '₱1,500.00 x 2',
      '(₱120.00)',
      '₱0.00',
      '₱0.00',
      '₱2,680.00',
    ]);
    // The logos follow the fixed order of the laboratory list, not that of the tests, so AMPLify
    // comes first.
    expect(screen.getByText('In partnership with').parentElement).toHaveTextContent(/AMPLifyDirazoruv$/);
  });

  it('have no total if the subtotal is missing', async () => {
    await sandbox.addFault({ path, status: 200, body: { ...fees, subtotal: undefined } });
    openComponent(() => <PaymentBreakdown bookingPayload={{ orderData: [{ orderData: [sugarTest] }] }} />);
    await screen.findByText('TOTAL');
    // A missing subtotal must not count as 0, which would produce a negative total. The discount
    // is still known and shown.
    expect(['Subtotal', 'VAT Discount', 'TOTAL'].map(getAmount)).toEqual(['₱--', '(₱120.00)', '₱--']);
  });

  const otherTests = { testId: SpecificTestID__OtherLabTests, name: 'Other Lab Tests', unitPrice: 0 };
  // Has an ordinary id, so its price of 0 alone makes it pending.
  const freeTest = { testId: 'b', name: 'Gene Panel', unitPrice: 0 };

  it.each([otherTests, freeTest])('have no total while a test has no price: $name', async (unpricedTest) => {
    openComponent(() => (
      <PaymentBreakdown bookingPayload={{ orderData: [{ orderData: [unpricedTest, sugarTest] }] }} />
    ));
    await screen.findByText('TOTAL');
    // The home service fee doesn't depend on the test prices, so it stays visible while subtotal
    // and total are unknown.
    expect(['Subtotal', 'Home Service Fee', 'TOTAL'].map(getAmount)).toEqual(['--', '₱350.00', '--']);
    // The unpriced test is first in the booking but has to come after Sugar. The element two
    // levels above "Items" is the whole panel, in whose text label and value follow each other
    // without a space.
    expect(screen.getByText('Items').parentElement?.parentElement).toHaveTextContent(
      new RegExp(`Sugar.*${unpricedTest.name}To be determined`),
    );
  });

  it('add up to the final amount once the laboratory has set it', async () => {
    // The parts add up to the amount: 1700 + 350 + 150 = 2200. The booking still contains a test
    // with a pending price, which must no longer hide the total.
    const order = { status: 8, amount: 2200, subtotal: 1700, homeservicefee: 350, transpofee: 150 };
    const patients = [{ orderData: [otherTests, sugarTest] }];
    openComponent(() => <PaymentBreakdown bookingPayload={{ ...order, orderData: patients }} />);
    await screen.findByText('TOTAL');
    expect(['Subtotal', 'TOTAL'].map(getAmount)).toEqual(['₱1,700.00', '₱2,200.00']);
  });
});

describe('the prices of an express booking', () => {
  const path = '/api/diagnostics/account/calculateprice';
  const pricedTest = { testId: 'a', name: 'urea', HPERegSRP: 300, hpTestCode: 'U' };
  // Its price is pending despite the 500, because it has no `hpTestCode`. Without a `testId`, it
  // is grouped by `brvId`.
  const testWithoutCode = { brvId: 'b', name: 'Zinc', HPERegSRP: 500 };

  it('belong to the newest booking, and are not fetched again for an equal booking', async () => {
    // The delay keeps the first request open while the booking changes, so its late failure must
    // not affect the newer prices.
    await sandbox.addFault({ path, status: 500, delay: 600 });
    const countRequests = async () => (await sandbox.getRequests(path)).length;
    openComponent(ChangingExpressBooking);
    // Waiting for the first request makes sure that it gets the failure, and not the answer that
    // is added next.
    await waitFor(async () => expect(await countRequests()).toBe(1));
    await sandbox.addFault({ path, status: 200, body: fees });
    act(() => changeBooking({ orderData: [{ orderData: [pricedTest] }] }));
    await screen.findByText('₱2,680.00');

    // The new objects have equal contents but another identity. A comparison by reference would
    // send a third request.
    act(() => changeBooking({ orderData: [{ orderData: [{ ...pricedTest }] }] }));
    expect(getAmount('Total')).toBe('₱2,680.00');
    expect(await countRequests()).toBe(2);
  });

  it('stay visible when a message arrives in the chat of the order', async () => {
    openComponent(ChangingExpressBooking);
    const order = { orderid: 'open', status: 1, orderData: [{ orderData: [pricedTest] }] };
    await sandbox.addFault({ path, status: 200, body: fees, times: 2 });
    act(() => changeBooking(order));
    await screen.findByText('₱2,680.00');
    // The additional fields don't affect the price. The prices must still be there right after the
    // change, so the next check doesn't wait.
    const orderWithMessage = { ...order, lastOrderMessage: { msg: 'Hello' }, lastMessageDate: '2030-01-05' };
    act(() => changeBooking(orderWithMessage));
    expect(getAmount('Total')).toBe('₱2,680.00');
  });

  it('stay visible beside an error message if those of the changed order can’t be fetched', async () => {
    openComponent(ChangingExpressBooking);
    // The first request has to finish before the next answer is added, or it could use up that
    // answer.
    await screen.findByText('Total');
    await sandbox.addFault({ path, status: 200, body: fees });
    act(() => changeBooking({ orderid: 'known', status: 1, orderData: [{ orderData: [pricedTest] }] }));
    await screen.findByText('₱2,680.00');
    await sandbox.addFault({ path, status: 500 });
    act(() => changeBooking({ orderid: 'known', status: 2, orderData: [{ orderData: [pricedTest] }] }));
    // While the request for the new status is running, the old prices are hidden. They return with
    // the error message once it fails.
    expect(screen.queryByText('Total')).toBeNull();
    await screen.findByText('The latest prices could not be loaded.');
    expect(getAmount('Total')).toBe('₱2,680.00');
    await sandbox.addFault({ path, status: 200, body: { ...fees, subtotal: 4000 } });
    await userEvent.click(screen.getByRole('button', { name: 'Try again' }));
    // The new subtotal gives 4000 - 120 - 200 = 3680, which proves that the retry replaced the old
    // fees.
    await screen.findByText('₱3,680.00');
    expect(screen.queryByText(/could not be loaded/)).toBeNull();
  });

  it('come from the order once it has an amount', async () => {
    await sandbox.addFault({ path, status: 200, body: fees });
    // Each of these fees differs from the calculated one. The VAT discount of 0 has to replace
    // 120, and 1000 - 200 gives the amount of 800.
    const order = { status: 6, amount: 800, subtotal: 1000, vatdiscount: 0, salesdiscount: 200 };
    openComponent(() => <HPExpressPaymentBreakdown bookingPayload={order} />);
    await screen.findByText('Total');
    expect(['Subtotal', 'VAT Discount', 'SC/PWD Discount', 'Total'].map(getAmount)).toEqual([
      '₱1,000.00',
      '(₱0.00)',
      '(₱200.00)',
      '₱800.00',
    ]);
    expect(screen.queryByText(/price may change/)).toBeNull();
  });

  // Without a status, prices can be pending and the unread lab request adds a row. Status -99
  // keeps the pending price but not that extra row, while 8 and -11 treat the prices as settled.
  it.each([
    [undefined, ['Zinc?', 'urea x2', 'Other Lab Tests?'], true],
    [-99, ['Zinc?', 'urea x2'], true],
    [8, ['Zinc', 'urea x2'], false],
    [-11, ['Zinc', 'urea x2'], false],
  ])('have a row for each test in the status %s: %j', (status, expectedRows, hasPendingPrices) => {
    // The same test comes from one patient's catalogue selection and another's lab request, and
    // must be merged into one row. The empty request stands for one whose tests haven't been
    // entered.
    const patients = [
      { orderData: [pricedTest], prescriptions: [{}] },
      { prescriptions: [{ orderData: [pricedTest, testWithoutCode] }] },
    ];
    const testRows = createTestRows({ status, orderData: patients });
    // Shortens each row to its label, "?" for a pending price and the quantity if above 1. "Zinc"
    // precedes "urea" because capitals sort before small letters in a plain string comparison.
    const rowTexts = testRows.rows.map(({ label, isPricePending, quantity = 1 }) => {
      const quantityText = quantity > 1 ? ` x${quantity}` : '';
      return `${label}${isPricePending ? '?' : ''}${quantityText}`;
    });
    expect(rowTexts).toEqual(expectedRows);
    expect(testRows.hasPendingPrices).toBe(hasPendingPrices);
  });
});
