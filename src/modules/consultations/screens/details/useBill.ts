import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useEvery } from '@/core/hooks/timers';
import { useInFront } from '@/core/hooks/useInFront';
import { useNewest } from '@/core/hooks/useNewest';
import { logCrash } from '@/core/logging/logging';
import { orFound } from '@/core/requests/orFound';
import { tellError, tellSuccess } from '@/core/snackbar/tell';
import type { CheckoutTransaction, RedemptionRecord } from '@/modules/payments/replies';
import { applyRedeemable, getCheckoutTransaction, removeRedeemable, settleBill } from '@/modules/payments/service';
import { isGiftCard } from '@/modules/wallet/redeemables';
import { appliedOn, isTransactionBypassed } from '@/modules/wallet/selector/listing';

import type { Consultation } from '../../types';
import type { Details } from './setUp';

/** The gateway may write a typed code in its own way. */
const codeOn = (bill: CheckoutTransaction | undefined, code: string) =>
  bill?.redemption_codes.find(({ redeem_code }) => redeem_code.toLowerCase() === code.toLowerCase());

const tellFailure = () => tellError('Unknown error occurred');

export type Bill = ReturnType<typeof useBill>;

/** The bill of a record as the gateway has it, read with each new `record`; it takes one change at a time. */
export function useBill(record: Consultation | undefined, onSettled: () => Promise<unknown>) {
  const [transaction, setTransaction] = useState<CheckoutTransaction>();
  const [hasFailed, setHasFailed] = useState(false);
  const [isBusy, setIsBusy] = useState(false);
  const isChanging = useRef(false);
  const ask = useNewest();
  const id = transaction?._id ?? '';

  async function read(billed: typeof record) {
    if (!billed?.billid) return;
    const isNewest = ask();
    setHasFailed(false);
    const found = await getCheckoutTransaction(billed.billid).catch(() => undefined);
    if (!isNewest()) return;
    if (found) setTransaction(found);
    setHasFailed(!found);
  }
  const readFirst = useEffectEvent(read);
  useEffect(() => void readFirst(record), [record]);
  // After a change that ended in doubt the sum on show may be wrong.
  useEvery(5000, () => isChanging.current || read(record), useInFront() && hasFailed && !!transaction);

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

  /** A look that is still under way knows nothing of a change. */
  function take(changed: CheckoutTransaction) {
    ask();
    setTransaction(changed);
    return changed;
  }

  /** After a failure: what was asked for may be done all the same. */
  async function readAnew() {
    setHasFailed(true);
    const found = await getCheckoutTransaction(id);
    setHasFailed(false);
    return take(found);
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
      const bill = await readAnew().catch(() => undefined);
      if (bill && !codeOn(bill, code)) return;
      logCrash('Screen__ConsultationDetails/removeRedeemable')(failure);
      throw new Error('Could not remove redeemable. Please try again.');
    }
  }

  return {
    transaction,
    /** Whether its sum, and what is on it, are unknown. */
    isUnread: hasFailed && !transaction,
    read: () => read(record),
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
          const bill = await readAnew().catch(() => undefined);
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
          async () => (await readAnew()).status === 'cleared',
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
