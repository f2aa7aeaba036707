import { useEffect, useRef, useState } from 'react';

import { useTimer } from '@/core/hooks/useTimer';
import { logCrash } from '@/core/logging/logging';
import type { useModalController } from '@/core/modalStack/contexts';
import { useQuery } from '@/core/reading/useQuery';
import { showError } from '@/core/snackbar/showMessage';
import type { RedemptionRecord } from '@/modules/payments/schemas';

import { type CouponOrGiftCard, isGiftCard } from '../redeemables';
import type { WalletRedeemable } from '../schemas';
import { getAllCoupons, getAllGiftCards } from '../service';
import {
  addMissingItems,
  type Bill,
  emptySections,
  getAppliedItems,
  getRedeemableKind,
  getRedeemablesForBill,
  getSectionItems,
  type ItemKind,
  isSameCode,
} from './billItems';
import { gcExceedWarningModal } from './GCExceedWarningModal';

export type SelectionProps = {
  transactionObject: Bill;
  /** True while the parent component is changing the bill. */
  isPickingRedeemable?: boolean;
  /**
   * Applies the `code` of a coupon or gift card to the bill. If the bill already has a coupon or gift card of the same
   * kind, `previousCode` is the code of that item, and the new item replaces it. Returns the coupon or gift card that
   * is on the bill afterwards.
   */
  onRedeemableSelected: (code: string, previousCode?: string) => Promise<RedemptionRecord | null | undefined>;
  onRedeemableRemoved: (code: string) => Promise<unknown>;
  onExcessRedeemableApplied?: (hasExcess: boolean) => void;
};

/** The modal controller of the bottom sheet. Modals of the screen's own controller would open behind the sheet. */
type SheetModals = ReturnType<typeof useModalController>;

const spinnerDelayMs = 400;

/** The coupons and gift cards that the patient can select for a bill. */
export function useWalletSelection(props: SelectionProps) {
  const appliedItems = getAppliedItems(props.transactionObject);
  const {
    sections: loadedSections,
    isLoading,
    failedLists,
    addItemFromCodeField,
  } = useCouponsAndGiftCards(props.transactionObject);
  // The list must contain all applied items, because the patient can only remove listed items.
  const sections = addMissingItems(loadedSections, appliedItems);
  const { isSpinnerVisible, changeBill } = useBillChanges({ isParentChangingBill: !!props.isPickingRedeemable });

  const isSelected = (code: string) => appliedItems.some(({ redeem_code }) => redeem_code === code);
  const getAppliedCode = (itemKind: ItemKind) => {
    const itemsOfKind = appliedItems.filter((item) => getRedeemableKind(item) === itemKind);
    return itemsOfKind.at(-1)?.redeem_code;
  };

  const applyItem = (item: CouponOrGiftCard) =>
    changeBill('selectRedeemable/onRedeemableSelected', () => {
      const previousCode = getAppliedCode(getRedeemableKind(item));
      return props.onRedeemableSelected(item.redeem_code, previousCode);
    });

  const removeItem = (item: CouponOrGiftCard) =>
    changeBill('selectRedeemable/onRedeemableRemoved', async () => {
      await props.onRedeemableRemoved(item.redeem_code);
      props.onExcessRedeemableApplied?.(false);
    });

  const toggleItem = (item: CouponOrGiftCard, modals: SheetModals) => {
    if (isSelected(item.redeem_code)) {
      void removeItem(item);
    } else if (isGiftCard(item)) {
      modals.push(gcExceedWarningModal, { options: { onGCApproved: () => applyItem(item) } });
    } else {
      void applyItem(item);
    }
  };

  const applyTypedCode = (code: string, modals: SheetModals) => {
    const listedItem = getSectionItems(sections).find(({ redeem_code }) => isSameCode(redeem_code, code));
    if (listedItem && isSelected(listedItem.redeem_code)) {
      showError('This coupon has already been redeemed!');
    } else if (listedItem) {
      toggleItem(listedItem, modals);
    } else {
      void changeBill('inputVoucher/onRedeemableSelected', async () => {
        // The app doesn't know whether the code belongs to a coupon or a gift card. So assume a coupon, which replaces
        // the previous coupon on the bill.
        const appliedItem = await props.onRedeemableSelected(code, getAppliedCode('coupon'));
        if (appliedItem) addItemFromCodeField(appliedItem);
      });
    }
  };

  return { sections, isLoading, failedLists, isSpinnerVisible, isSelected, toggleItem, applyTypedCode };
}

export type WalletSelection = ReturnType<typeof useWalletSelection>;

function useCouponsAndGiftCards(bill: Bill) {
  const coupons = useWalletItems({ itemKind: 'coupon', fetchWalletItems: getAllCoupons, bill });
  const giftCards = useWalletItems({ itemKind: 'giftcard', fetchWalletItems: getAllGiftCards, bill });
  const [itemsFromCodeField, setItemsFromCodeField] = useState<RedemptionRecord[]>([]);
  const addItemFromCodeField = (newItem: RedemptionRecord) =>
    setItemsFromCodeField((previousItems) => {
      const otherItems = previousItems.filter(({ redeem_code }) => redeem_code !== newItem.redeem_code);
      return [...otherItems, newItem];
    });

  const walletSections = {
    coupon: { ...emptySections.coupon, items: coupons.value ?? [] },
    giftcard: { ...emptySections.giftcard, items: giftCards.value ?? [] },
  };
  // The patient can type codes that aren't in the wallet.
  const sections = addMissingItems(walletSections, itemsFromCodeField);

  const queries = [
    { title: 'Your coupons', ...coupons },
    { title: 'Your gift cards', ...giftCards },
  ];
  const failedLists = queries.filter(({ failure }) => failure !== undefined);
  // While a failed list is fetched again, the error message stays visible, so there is no spinner.
  const isLoading = queries.some(({ isBusy, failure }) => isBusy && failure === undefined);
  return { sections, isLoading, failedLists, addItemFromCodeField };
}

type WalletItemOptions = { itemKind: ItemKind; fetchWalletItems: () => Promise<WalletRedeemable[]>; bill: Bill };

function useWalletItems({ itemKind, fetchWalletItems, bill }: WalletItemOptions) {
  const fetchItemsForBill = async () => {
    const walletItems = await fetchWalletItems();
    return getRedeemablesForBill({ itemKind, walletItems, bill });
  };
  const isBillLoaded = !!bill?.total_amount;
  // Don't create the list again when the bill changes. A used or expired item is only listed while it is applied to the
  // bill, so it would disappear as soon as the patient deselects it.
  // biome-ignore lint/correctness/useExhaustiveDependencies: so `bill` is missing
  return useQuery(fetchItemsForBill, [itemKind], { enabled: isBillLoaded });
}

/**
 * Returns `changeBill`, which sends one change at a time and ignores further changes in the meantime. The spinner is
 * also visible while the parent component changes the bill itself, for example to settle it.
 */
function useBillChanges({ isParentChangingBill }: { isParentChangingBill: boolean }) {
  const { isSpinnerVisible, isSendingRef, startSending, endSending } = useSendingSpinner({ isParentChangingBill });
  async function changeBill(logTag: string, sendChange: () => Promise<unknown>) {
    if (isSendingRef.current) return;
    startSending();
    await sendChange().catch(logCrash(`RedeemableSelectorBottomSheet/${logTag}`));
    endSending();
  }
  return { isSpinnerVisible, changeBill };
}

/** The spinner appears when the sheet sends a change, and follows `isParentChangingBill` after a delay. */
function useSendingSpinner({ isParentChangingBill }: { isParentChangingBill: boolean }) {
  const [isSpinnerVisible, setIsSpinnerVisible] = useState(false);
  const isSendingRef = useRef(false);
  const spinnerTimer = useTimer();

  useEffect(() => {
    const updateSpinner = () => setIsSpinnerVisible(isParentChangingBill || isSendingRef.current);
    spinnerTimer.start(spinnerDelayMs, updateSpinner);
  }, [spinnerTimer, isParentChangingBill]);

  const startSending = () => {
    isSendingRef.current = true;
    setIsSpinnerVisible(true);
  };
  const endSending = () => {
    isSendingRef.current = false;
    // If `isParentChangingBill` changes before the spinner is hidden, the effect above replaces this timer.
    const hideSpinner = () => setIsSpinnerVisible(false);
    spinnerTimer.start(spinnerDelayMs, hideSpinner);
  };
  return { isSpinnerVisible, isSendingRef, startSending, endSending };
}
