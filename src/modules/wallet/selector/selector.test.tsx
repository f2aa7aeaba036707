import { controlClock } from '@test/clock';
import { control } from '@test/control';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useEffect, useRef, useState } from 'react';

import { applyRedeemable, getCheckoutTransaction, removeRedeemable } from '@/modules/payments/service';

import { getRedeemableName } from './listing';
import { RedeemableSelectorBottomSheet, type RedeemableSelectorRef } from './RedeemableSelectorBottomSheet';

/** Opens the sheet over a clinic's bill of ₱500. */
async function open() {
  const { accountid, records } = await signIn();
  const { id } = await control.post<{ id: string }>(`/records/${records.own.token}/bills`, { pesos: 500 });
  const first = await getCheckoutTransaction(id);
  const asked = jest.fn();
  openComponent(() => {
    const sheet = useRef<RedeemableSelectorRef>(null);
    const [bill, setBill] = useState(first);
    useEffect(() => sheet.current?.bottomSheetOpen(), []);
    return (
      <RedeemableSelectorBottomSheet
        ref={sheet}
        transactionObject={bill}
        onRedeemableRemoved={async (code) => setBill((await removeRedeemable(id, code)).data)}
        onRedeemableSelected={async (code, previous) => {
          asked(code, previous);
          const { data } = await applyRedeemable(id, code);
          setBill(data);
          return data.redemption_codes.find(({ redeem_code }) => redeem_code === code);
        }}
      />
    );
  });
  await row('₱1,000 Gift Card');
  await row('Consultation Coupon');
  return { accountid, asked };
}

const row = (name: string, checked?: boolean) => screen.findByRole('radio', { name, checked });

it('lists what is good for this bill, and marks only what the gateway took', async () => {
  const { asked } = await open();
  for (const name of ['Pharmacy Coupon', 'First Visit Coupon', 'Summer Coupon']) {
    expect(screen.queryByText(name)).toBeNull();
  }
  await userEvent.click(await row('Consultation Coupon'));
  await row('Consultation Coupon', true);

  await userEvent.type(screen.getByRole('textbox'), 'NOPE');
  await press('ADD');
  expect(asked).toHaveBeenLastCalledWith('NOPE', 'CONSULT100');
  await userEvent.click(await row('Consultation Coupon', true));
  await row('Consultation Coupon', false);
  expect(screen.getByRole('textbox')).toHaveValue('NOPE');
});

it('takes the typed code of a listed one as a press on it, and says so of one that is on the bill', async () => {
  const { asked } = await open();
  const type = async (code: string) => {
    await userEvent.clear(screen.getByRole('textbox'));
    await userEvent.type(screen.getByRole('textbox'), code);
    await press('ADD');
  };
  await type('consult100');
  await row('Consultation Coupon', true);
  await type('CONSULT100');
  await screen.findByText('This coupon has already been redeemed!');
  await type('GC4T9B0300');
  await press('Use For This Bill');
  await row('₱300 Gift Card', true);
  await row('Consultation Coupon', true);
  expect(asked.mock.calls).toEqual([
    ['CONSULT100', undefined],
    ['GC4T9B0300', undefined],
  ]);
});

it('says that the coupons are missing, and goes on asking for them', async () => {
  await control.fault({ path: '/api/wallet/coupons', status: 500 });
  controlClock();
  const opened = open();
  await screen.findByText('Your coupons could not be loaded.');
  await opened;
  expect(screen.queryByText('Your coupons could not be loaded.')).toBeNull();
});

it('lists a typed code as the bill has it, so that it can be taken off', async () => {
  const { accountid } = await open();
  const { code } = await control.post<{ code: string }>(`/wallets/${accountid}/coupons`, { pesos: 100 });
  await userEvent.type(screen.getByRole('textbox'), code.toLowerCase());
  await press('ADD');
  await userEvent.click(await row('P100 Off', true));
  await waitFor(() => expect(screen.queryByRole('radio', { name: 'P100 Off' })).toBeNull());
});

it('asks before it uses a gift card, and takes no more once the bill is covered', async () => {
  const { asked } = await open();
  const overThousand = () => screen.getByRole('radio', { name: '₱1,000 Gift Card' });
  await userEvent.click(overThousand());
  await press('Use Later');
  await waitFor(() => expect(screen.queryByText('Please Confirm')).toBeNull());
  expect(asked).not.toHaveBeenCalled();

  await userEvent.click(overThousand());
  await press('Use For This Bill');
  await row('₱1,000 Gift Card', true);
  expect(await row('Consultation Coupon')).toHaveAttribute('aria-disabled', 'true');
});

it.each([
  [{ discount_type: 'bypass', discount_percent: 1 }, 'Bypass Coupon'],
  [{ discount_percent: 0.07 }, '7% Off'],
  [{ discount_percent: 0, discount_fixed: 150 }, 'P150 Off'],
])('names a code that only the bill knows: %j', (record, name) => {
  expect(getRedeemableName({ redeem_code: 'X', ...record })).toBe(name);
});
