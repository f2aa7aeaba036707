import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useStillOpen } from '@/core/hooks/useStillOpen';
import { useTimer } from '@/core/hooks/useTimer';
import { logCrash } from '@/core/logging/logging';
import { tellError } from '@/core/snackbar/tell';
import type { RedemptionRecord } from '@/modules/payments/replies';

import { FetchErrorTexts } from '../constants';
import { getAllCoupons, getAllGiftCards } from '../service';
import {
  appliedOn,
  emptySections,
  getRedeemableCodeStrings,
  type Kind,
  kindOf,
  type Listed,
  listFor,
  type Transaction,
  withApplied,
} from './listing';

export type SelectorProps = {
  transactionObject: Transaction;
  isPickingRedeemable?: boolean;
  /** Puts the code on the bill in place of the previous one, and gives the record that the bill then holds. */
  onRedeemableSelected: (code: string, previousCode?: string) => Promise<RedemptionRecord | null | undefined>;
  onRedeemableRemoved: (code: string) => Promise<unknown>;
  onExcessRedeemableApplied?: (hasExcess: boolean) => void;
};

const busyLag = 400;

const loads = [
  ['coupon', 'getAllCoupons', getAllCoupons],
  ['giftcard', 'getAllGiftCards', getAllGiftCards],
] as const;

const report = (step: string, call: string) => logCrash(`RedeemableSelectorBottomSheet/${step}/${call}`);

/** What is marked is what the gateway has on the bill, whatever was asked for. */
export function useRedeemableSelector(host: SelectorProps) {
  const applied = appliedOn(host.transactionObject);
  const { sections: known, append } = useSections(host.transactionObject);
  const sections = withApplied(known, applied);
  const { isBusy, whileBusy } = useBusy(!!host.isPickingRedeemable);
  const codeInSlot = (kind: Kind) => applied.filter((record) => kindOf(record) === kind).at(-1)?.redeem_code;

  return {
    sections,
    isBusy,
    isApplied: (code: string) => applied.some(({ redeem_code }) => redeem_code === code),
    add: (item: Listed) =>
      whileBusy(report('selectRedeemable', 'onRedeemableSelected'), () =>
        host.onRedeemableSelected(item.redeem_code, codeInSlot(kindOf(item))),
      ),
    remove: (code: string) =>
      whileBusy(report('selectRedeemable', 'onRedeemableRemoved'), async () => {
        await host.onRedeemableRemoved(code);
        host.onExcessRedeemableApplied?.(false);
      }),
    inputVoucher(code: string) {
      if (getRedeemableCodeStrings(sections).includes(code)) return tellError('This coupon has already been redeemed!');
      void whileBusy(report('inputVoucher', 'onRedeemableSelected'), async () => {
        const record = await host.onRedeemableSelected(code, codeInSlot('coupon'));
        if (record) append(record);
      });
    },
  };
}

export type Selector = ReturnType<typeof useRedeemableSelector>;

function useSections(transaction: Transaction) {
  const [sections, setSections] = useState(emptySections);
  const stillOpen = useStillOpen();

  const loadIfEmpty = useEffectEvent((bill: Transaction) => {
    if (!bill?.total_amount || getRedeemableCodeStrings(sections).length) return;
    for (const [kind, call, getAll] of loads) {
      getAll().then(
        (wallet) => {
          const data = listFor(kind, wallet, bill);
          if (data.length) setSections((held) => ({ ...held, [kind]: { ...held[kind], data } }));
        },
        (failure) => {
          report('loadRedeemables', call)(failure);
          if (stillOpen()) tellError(FetchErrorTexts[kind]);
        },
      );
    }
  });
  useEffect(() => loadIfEmpty(transaction), [transaction]);

  const append = (record: RedemptionRecord) =>
    setSections((held) =>
      getRedeemableCodeStrings(held).includes(record.redeem_code)
        ? held
        : { ...held, coupon: { ...held.coupon, data: [...held.coupon.data, record] } },
    );
  return { sections, append };
}

function useBusy(isPicking: boolean) {
  const [isBusy, setBusy] = useState(false);
  const isAsking = useRef(false);
  const timer = useTimer();
  useEffect(() => timer.start(busyLag, () => setBusy(isPicking || isAsking.current)), [timer, isPicking]);

  async function whileBusy(onFailure: (failure: unknown) => void, work: () => Promise<unknown>) {
    if (isAsking.current) return;
    isAsking.current = true;
    setBusy(true);
    await work().catch(onFailure);
    isAsking.current = false;
    timer.start(busyLag, () => setBusy(false));
  }
  return { isBusy, whileBusy };
}
