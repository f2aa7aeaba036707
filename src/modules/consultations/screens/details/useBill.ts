import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { logCrash } from '@/core/logging/logging';
import { useRead } from '@/core/reading/useRead';
import { orFound } from '@/core/requests/orFound';
import { tellError, tellSuccess } from '@/core/snackbar/tell';
import type { CheckoutTransaction, RedemptionRecord } from '@/modules/payments/replies';
import { applyRedeemable, getCheckoutTransaction, removeRedeemable, settleBill } from '@/modules/payments/service';
import { isGiftCard } from '@/modules/wallet/redeemables';
import { appliedOn, isTransactionBypassed } from '@/modules/wallet/selector/listing';

import type { Details } from './setUp';

/** The gateway may write a typed code in its own way. */
const codeOn = (bill: CheckoutTransaction | undefined, code: string) =>
  bill?.redemption_codes.find(({ redeem_code }) => redeem_code.toLowerCase() === code.toLowerCase());

const tellFailure = () => tellError('Unknown error occurred');

export type Bill = ReturnType<typeof useBill>;

/**
 * A consultation's bill as the gateway has it; it takes one change at a time. It is read with each new `record`, and also
 * when that couldn't be read again: whoever has just paid must not be asked for it by an old bill.
 */
export function useBill(billid = '', record: unknown, failure: unknown, onSettled: () => Promise<unknown>) {
  const reading = useRead(() => getCheckoutTransaction(billid), [billid], { isWanted: false });
  const { value: transaction, catchUp: readAnew } = reading;
  const [isBusy, setIsBusy] = useState(false);
  const isChanging = useRef(false);
  const id = transaction?._id ?? '';

  // Also with one that came only at a later try: the clinic may have refunded the visit since.
  const follow = useEffectEvent(() => void readAnew());
  useEffect(() => {
    if (record && billid) follow();
  }, [record, billid]);
  // A record that fails at once may never have been missing.
  const followFailure = useEffectEvent(() => reading.hasFailed || void readAnew());
  useEffect(() => {
    if (failure !== undefined && billid) followFailure();
  }, [failure, billid]);

  async function change<Result>(work: () => Promise<Result>): Promise<Result | undefined> {
    if (isChanging.current) return undefined;
    isChanging.current = true;
    setIsBusy(true);
    try {
      return await work();
    } finally {
      isChanging.current = false;
      setIsBusy(false);
    }
  }

  function take(changed: CheckoutTransaction) {
    reading.put(changed);
    return changed;
  }

  async function apply(code: string) {
    const { data } = await applyRedeemable(id, code);
    return codeOn(take(data), code);
  }

  async function remove(code?: string) {
    if (!code) return;
    try {
      take((await removeRedeemable(id, code)).data);
    } catch (failure) {
      // What was asked for may be done all the same.
      const bill = await readAnew();
      if (bill && !codeOn(bill, code)) return;
      logCrash('Screen__ConsultationDetails/removeRedeemable')(failure);
      throw new Error('Could not remove redeemable. Please try again.');
    }
  }

  return {
    transaction,
    /** Whether its sum, and what is on it, are unknown or may be old. */
    hasFailed: reading.hasFailed,
    refresh: reading.refresh,
    isBusy,
    /** Where the new code doesn't go onto the bill, the previous one is put back. */
    addRedeemableWithRemoval: (code: string, previous?: string) =>
      change(async () => {
        const tellApplied = (applied?: RedemptionRecord) => {
          tellSuccess('Successfully added discount!');
          return applied;
        };
        try {
          await remove(previous);
          return tellApplied(await apply(code));
        } catch (failure) {
          const bill = await readAnew();
          const applied = codeOn(bill, code);
          if (applied) return tellApplied(applied);
          tellFailure();
          if (!previous || !bill) throw failure;
          return codeOn(bill, previous) ?? apply(previous);
        }
      }),
    removeRedeemable: (code: string) =>
      change(() => remove(code)).catch((failure) => {
        tellFailure();
        throw failure;
      }),
    settle: () =>
      change(() =>
        orFound<unknown>(
          settleBill(id, isTransactionBypassed(transaction), transaction?.redemption_codes),
          async () => (await readAnew())?.status === 'cleared',
          'any failure',
        ).then(onSettled, () => tellError('Unknown error occurred.')),
      ),
  };
}

/** What the patient pays or has paid. A record's own fees know nothing of coupons, so a bill's sum is the gateway's. */
export function amountOf({ data, paywallEnabled, totalFee }: Details, transaction?: CheckoutTransaction) {
  if (isTransactionBypassed(transaction)) return 0;
  return data.billid && paywallEnabled ? transaction?.total_amount?.value : totalFee;
}

/** Whether 50 pesos or more of a gift card would be lost on this bill. */
export const hasExcessGiftCard = (transaction?: CheckoutTransaction): boolean =>
  appliedOn(transaction).some(
    (code) => isGiftCard(code) && (code.discount_fixed ?? 0) - (code.applied_discount_amount ?? 0) >= 50,
  );
