import { installFakeClock } from '@test/clock';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { useEffect, useRef, useState } from 'react';

import { applyRedeemable, getCheckoutTransaction, removeRedeemable } from '@/modules/payments/service';

import { getRedeemableName } from './billItems';
import { RedeemableSelectorBottomSheet, type RedeemableSelectorRef } from './RedeemableSelectorBottomSheet';

/** Opens the sheet for a clinic bill of ₱500. */
async function openSheet() {
  const { accountid, records } = await signIn();
  const { id } = await sandbox.post<{ id: string }>(`/records/${records.own.token}/bills`, { pesos: 500 });
  const initialBill = await getCheckoutTransaction(id);
  const onSelected = jest.fn();
  openComponent(() => {
    const sheetRef = useRef<RedeemableSelectorRef>(null);
    const [bill, setBill] = useState(initialBill);
    useEffect(() => sheetRef.current?.bottomSheetOpen(), []);
    return (
      <RedeemableSelectorBottomSheet
        ref={sheetRef}
        transactionObject={bill}
        onRedeemableRemoved={async (code) => setBill((await removeRedeemable(id, code)).data)}
        onRedeemableSelected={async (code, previousCode) => {
          onSelected(code, previousCode);
          const { data } = await applyRedeemable(id, code);
          setBill(data);
          return data.redemption_codes.find(({ redeem_code }) => redeem_code === code);
        }}
      />
    );
  });
  await findOption('₱1,000 Gift Card');
  await findOption('Consultation Coupon');
  return { accountid, onSelected };
}

const findOption = (name: string, options?: { checked: boolean }) => screen.findByRole('radio', { name, ...options });

it('lists the coupons for this bill, and keeps the selected one if the gateway rejects a typed code', async () => {
  const { onSelected } = await openSheet();
  for (const name of ['Pharmacy Coupon', 'First Visit Coupon', 'Summer Coupon']) {
    expect(screen.queryByText(name)).toBeNull();
  }
  await userEvent.click(await findOption('Consultation Coupon'));
  await findOption('Consultation Coupon', { checked: true });

  await userEvent.type(screen.getByRole('textbox'), 'NOPE');
  await press('ADD');
  expect(onSelected).toHaveBeenLastCalledWith('NOPE', 'CONSULT100');
  await userEvent.click(await findOption('Consultation Coupon', { checked: true }));
  await findOption('Consultation Coupon', { checked: false });
  expect(screen.getByRole('textbox')).toHaveValue('NOPE');
});

it('selects a listed item when its code is typed, and shows an error if the bill already has it', async () => {
  const { onSelected } = await openSheet();
  const submitCode = async (code: string) => {
    await userEvent.clear(screen.getByRole('textbox'));
    await userEvent.type(screen.getByRole('textbox'), code);
    await press('ADD');
  };
  await submitCode('consult100');
  await findOption('Consultation Coupon', { checked: true });
  await submitCode('CONSULT100');
  await screen.findByText('This coupon has already been redeemed!');
  await submitCode('GC4T9B0300');
  await press('Use For This Bill');
  await findOption('₱300 Gift Card', { checked: true });
  await findOption('Consultation Coupon', { checked: true });
  expect(onSelected.mock.calls).toEqual([
    ['CONSULT100', undefined],
    ['GC4T9B0300', undefined],
  ]);
});

it('shows that the coupons could not be loaded, and retries', async () => {
  await sandbox.addFault({ path: '/api/wallet/coupons', status: 500 });
  installFakeClock();
  const sheetOpening = openSheet();
  await screen.findByText('Your coupons could not be loaded.');
  await sheetOpening;
  expect(screen.queryByText('Your coupons could not be loaded.')).toBeNull();
});

it('lists an item whose code was typed by its discount, and can remove it', async () => {
  const { accountid } = await openSheet();
  const { code } = await sandbox.post<{ code: string }>(`/wallets/${accountid}/coupons`, { pesos: 100 });
  await userEvent.type(screen.getByRole('textbox'), code.toLowerCase());
  await press('ADD');
  await userEvent.click(await findOption('P100 Off', { checked: true }));
  await waitFor(() => expect(screen.queryByRole('radio', { name: 'P100 Off' })).toBeNull());
});

it('asks for confirmation before it applies a gift card, and disables the other items if nothing is left to pay', async () => {
  const { onSelected } = await openSheet();
  const getGiftCard = () => screen.getByRole('radio', { name: '₱1,000 Gift Card' });
  await userEvent.click(getGiftCard());
  await press('Use Later');
  await waitFor(() => expect(screen.queryByText('Please Confirm')).toBeNull());
  expect(onSelected).not.toHaveBeenCalled();

  await userEvent.click(getGiftCard());
  await press('Use For This Bill');
  await findOption('₱1,000 Gift Card', { checked: true });
  expect(await findOption('Consultation Coupon')).toHaveAttribute('aria-disabled', 'true');
});

it.each([
  [{ discount_type: 'bypass', discount_percent: 1 }, 'Bypass Coupon'],
  [{ discount_percent: 0.07 }, '7% Off'],
  [{ discount_percent: 0, discount_fixed: 150 }, 'P150 Off'],
])('names an item that is on the bill, but not in the wallet, by its discount: %j', (discount, name) => {
  expect(getRedeemableName({ redeem_code: 'X', ...discount })).toBe(name);
});
