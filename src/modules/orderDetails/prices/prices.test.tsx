import { control } from '@test/control';
import { openComponent } from '@test/openRoute';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useState } from 'react';

import { type ExpressBooking, testRowsOf } from './expressRows';
import { HPExpressPaymentBreakdown } from './HPExpressPaymentBreakdown';
import { PaymentBreakdown } from './PaymentBreakdown';
import { SpecificTestID__COVIDPCR_AMPLify, SpecificTestID__OtherLabTests } from './providers';

const amountOf = (label: string) => screen.getByText(label).nextElementSibling?.textContent;
const figures = { result: 1, subtotal: 3000, vatdiscount: 120, salesdiscount: 200, homeservicefee: 350, total: 1 };

let change: (booking: ExpressBooking) => void;
function Summary() {
  const [booking, setBooking] = useState<ExpressBooking>({ orderData: [] });
  change = setBooking;
  return <HPExpressPaymentBreakdown bookingPayload={booking} />;
}

beforeEach(async () => {
  await control.delete('/calls');
  await signIn();
});

describe('the prices of tests at home', () => {
  const path = '/api/homeservicelabs/account/calculateprice';
  const sugar = { testId: 'a', name: 'Sugar', unitPrice: 1500, provider: 'dirazoruv' };
  const swab = { testId: SpecificTestID__COVIDPCR_AMPLify, name: 'Swab', unitPrice: 1, provider: 'dirazoruv' };

  it('add up from the back end’s figures and the order’s own fees, once they have come', async () => {
    await control.fault({ path, status: 500 });
    const booking = { homeservicefee: 0, orderData: [{ orderData: [sugar] }, { orderData: [sugar, swab] }] };
    openComponent(() => <PaymentBreakdown bookingPayload={booking} />);
    const retry = await screen.findByRole('button', { name: 'Retry' });
    expect(screen.queryByText(/₱/)).toBeNull();

    await control.fault({ path, status: 200, body: figures });
    await userEvent.click(retry);
    await screen.findByText('TOTAL');
    expect(['Sugar', 'VAT Discount', 'Home Service Fee', 'Transportation Fee', 'TOTAL'].map(amountOf)).toEqual([
      '₱1,500.00 x 2',
      '(₱120.00)',
      '₱0.00',
      '₱0.00',
      '₱2,680.00',
    ]);
    expect(screen.getByText('In partnership with').parentElement).toHaveTextContent(/AMPLifyDirazoruv$/);
  });

  it('have no total without the subtotal', async () => {
    await control.fault({ path, status: 200, body: { ...figures, subtotal: undefined } });
    openComponent(() => <PaymentBreakdown bookingPayload={{ orderData: [{ orderData: [sugar] }] }} />);
    await screen.findByText('TOTAL');
    expect(['Subtotal', 'VAT Discount', 'TOTAL'].map(amountOf)).toEqual(['₱--', '(₱120.00)', '₱--']);
  });

  const other = { testId: SpecificTestID__OtherLabTests, name: 'Other Lab Tests', unitPrice: 0 };
  const unpriced = { testId: 'b', name: 'Gene Panel', unitPrice: 0 };

  it.each([other, unpriced])('have no total while one is still to be priced: $name', async (open) => {
    openComponent(() => <PaymentBreakdown bookingPayload={{ orderData: [{ orderData: [open, sugar] }] }} />);
    await screen.findByText('TOTAL');
    expect(['Subtotal', 'Home Service Fee', 'TOTAL'].map(amountOf)).toEqual(['--', '₱350.00', '--']);
    expect(screen.getByText('Items').parentElement?.parentElement).toHaveTextContent(
      new RegExp(`Sugar.*${open.name}To be determined`),
    );
  });

  it('come to what the laboratory asks for, once it has priced them', async () => {
    const order = { status: 8, amount: 2200, subtotal: 1700, homeservicefee: 350, transpofee: 150 };
    openComponent(() => <PaymentBreakdown bookingPayload={{ ...order, orderData: [{ orderData: [other, sugar] }] }} />);
    await screen.findByText('TOTAL');
    expect(['Subtotal', 'TOTAL'].map(amountOf)).toEqual(['₱1,700.00', '₱2,200.00']);
  });
});

describe('the prices of an express booking', () => {
  const path = '/api/diagnostics/account/calculateprice';
  const priced = { testId: 'a', name: 'urea', HPERegSRP: 300, hpTestCode: 'U' };
  const uncoded = { brvId: 'b', name: 'Zinc', HPERegSRP: 500 };

  it('answer the newest booking only, and are not asked again for an equal one', async () => {
    await control.fault({ path, status: 500, delay: 600 });
    const calls = async () => (await control.calls(path)).length;
    openComponent(Summary);
    await waitFor(async () => expect(await calls()).toBe(1));
    await control.fault({ path, status: 200, body: figures });
    act(() => change({ orderData: [{ orderData: [priced] }] }));
    await screen.findByText('₱2,680.00');

    act(() => change({ orderData: [{ orderData: [{ ...priced }] }] }));
    expect(amountOf('Total')).toBe('₱2,680.00');
    expect(await calls()).toBe(2);
  });

  it('stay while somebody writes about the order', async () => {
    openComponent(Summary);
    const order = { orderid: 'open', status: 1, orderData: [{ orderData: [priced] }] };
    await control.fault({ path, status: 200, body: figures, times: 2 });
    act(() => change(order));
    await screen.findByText('₱2,680.00');
    const withMessage = { ...order, lastOrderMessage: { msg: 'Hello' }, lastMessageDate: '2030-01-05' };
    act(() => change(withMessage));
    expect(amountOf('Total')).toBe('₱2,680.00');
  });

  it('stay while those of a changed order can’t be had, with a word', async () => {
    openComponent(Summary);
    await screen.findByText('Total');
    await control.fault({ path, status: 200, body: figures });
    act(() => change({ orderid: 'known', status: 1, orderData: [{ orderData: [priced] }] }));
    await screen.findByText('₱2,680.00');
    await control.fault({ path, status: 500 });
    act(() => change({ orderid: 'known', status: 2, orderData: [{ orderData: [priced] }] }));
    expect(screen.queryByText('Total')).toBeNull();
    await screen.findByText('The latest prices could not be loaded.');
    expect(amountOf('Total')).toBe('₱2,680.00');
    await control.fault({ path, status: 200, body: { ...figures, subtotal: 4000 } });
    await userEvent.click(screen.getByRole('button', { name: 'Try again' }));
    await screen.findByText('₱3,680.00');
    expect(screen.queryByText(/could not be loaded/)).toBeNull();
  });

  it('are the order’s own once it has an amount', async () => {
    await control.fault({ path, status: 200, body: figures });
    const order = { status: 6, amount: 800, subtotal: 1000, vatdiscount: 0, salesdiscount: 200 };
    openComponent(() => <HPExpressPaymentBreakdown bookingPayload={order} />);
    await screen.findByText('Total');
    expect(['Subtotal', 'VAT Discount', 'SC/PWD Discount', 'Total'].map(amountOf)).toEqual([
      '₱1,000.00',
      '(₱0.00)',
      '(₱200.00)',
      '₱800.00',
    ]);
    expect(screen.queryByText(/price may change/)).toBeNull();
  });

  it.each([
    [undefined, ['Zinc?', 'urea x2', 'Other Lab Tests?'], true],
    [-99, ['Zinc?', 'urea x2'], true],
    [8, ['Zinc', 'urea x2'], false],
    [-11, ['Zinc', 'urea x2'], false],
  ])('in the status %s are those of %j', (status, expected, isOpen) => {
    const patients = [
      { orderData: [priced], prescriptions: [{}] },
      { prescriptions: [{ orderData: [priced, uncoded] }] },
    ];
    const { rows, hasTBD } = testRowsOf({ status, orderData: patients });
    expect(
      rows.map(({ label, tbd, quantity = 1 }) => `${label}${tbd ? '?' : ''}${quantity > 1 ? ` x${quantity}` : ''}`),
    ).toEqual(expected);
    expect(hasTBD).toBe(isOpen);
  });
});
