import { type Ref, type RefObject, useCallback, useImperativeHandle, useRef, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import type { TextFieldRef } from '@/components/inputs/TextField';
import { Text } from '@/components/text/StyledText';
import { LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import {
  BottomSheetModalWrapper,
  SheetFlatList,
  type SheetRef,
} from '@/components/widgets/sheets/BottomSheetModalWrapper';
import { useTimer } from '@/core/hooks/useTimer';
import { useModalController } from '@/core/modalStack/contexts';
import { SheetLayer } from '@/core/modalStack/SheetLayer';
import { RadioItem } from '@/modules/forms/choices/RadioItem';

import {
  convertToSectionList,
  getRedeemableCodeStrings,
  getRedeemableName,
  isTransactionBypassed,
  isTransactionZeroed,
  type Section,
} from './billItems';
import { RedeemableManualInput } from './RedeemableManualInput';
import { type SelectionProps, useWalletSelection, type WalletSelection } from './useWalletSelection';

export type RedeemableSelectorRef = { bottomSheetOpen: () => void; bottomSheetClose: () => void };

type Props = SelectionProps & { ref?: Ref<RedeemableSelectorRef> };

/** The time between closing the keyboard and closing the sheet. */
const sheetCloseDelayMs = 150;
/** Used until the title and the text field have been measured. */
const defaultHeaderHeight = 90;
/** The height of the sheet below the header if there are no items. */
const emptyListHeight = 75;

/**
 * Lets the patient apply a coupon and a gift card to the bill of a consultation. The app has no such sheet for orders.
 */
export function RedeemableSelectorBottomSheet({ ref, ...selectionProps }: Props) {
  const walletSelection = useWalletSelection(selectionProps);
  const sheetRef = useRef<SheetRef>(null);
  const codeFieldRef = useRef<TextFieldRef>(null);
  const [headerHeight, setHeaderHeight] = useState(defaultHeaderHeight);
  const closeTimer = useTimer();
  useImperativeHandle(ref, () => ({
    bottomSheetOpen: () => sheetRef.current?.present(),
    bottomSheetClose: () => sheetRef.current?.dismiss(),
  }));

  const closeKeyboardAndSheet = useCallback(() => {
    codeFieldRef.current?.blur();
    closeTimer.start(sheetCloseDelayMs, () => sheetRef.current?.dismiss());
  }, [closeTimer]);

  const bill = selectionProps.transactionObject;
  const isNothingLeftToPay = isTransactionZeroed(bill) || isTransactionBypassed(bill);
  const canEnterCode = (bill?.total_amount?.value ?? 0) > 0;
  const isListEmpty = !walletSelection.isLoading && getRedeemableCodeStrings(walletSelection.sections).length === 0;
  const sheetHeight = isListEmpty ? headerHeight + emptyListHeight : '50%';

  const handleIndexChange = (index: number) => {
    const isSheetClosed = index < 0;
    if (isSheetClosed) return;
    // Without items, the patient can only type a code. So focus the text field.
    if (isListEmpty) codeFieldRef.current?.onPress();
    else codeFieldRef.current?.blur();
  };
  const handleHeaderLayout = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // The height is 0 while the header is hidden.
    if (layout.height > 0) setHeaderHeight(layout.height);
  };

  return (
    <BottomSheetModalWrapper
      ref={sheetRef}
      label="My Wallet"
      containerComponent={SheetLayer}
      enableDynamicSizing={false}
      snapPoints={[sheetHeight]}
      keyboardBehavior="interactive"
      keyboardBlurBehavior="restore"
      onPressBackdrop={closeKeyboardAndSheet}
      onChange={handleIndexChange}
    >
      {walletSelection.isSpinnerVisible && (
        <View style={styles.spinner}>
          <ActivityIndicator />
        </View>
      )}
      {/* Stays mounted behind the spinner, so that the typed code is still there if the request fails. */}
      <View style={walletSelection.isSpinnerVisible ? styles.hidden : styles.fill}>
        <View style={styles.header} onLayout={handleHeaderLayout}>
          <Text role="heading" xClass="Title1">
            My Wallet
          </Text>
          <CodeField applyTypedCode={walletSelection.applyTypedCode} fieldRef={codeFieldRef} editable={canEnterCode} />
          {walletSelection.failedLists.map(({ title, refresh, isBusy }) => (
            <LoadErrorLine key={title} contentName={title} onRetry={refresh} isRetrying={isBusy} />
          ))}
        </View>
        <ItemList walletSelection={walletSelection} canOnlyDeselect={isNothingLeftToPay} />
      </View>
    </BottomSheetModalWrapper>
  );
}

// `CodeField` and `ItemList` are separate components, because `useModalController` must be called inside the sheet.
// Otherwise, modals would open behind the sheet.

type CodeFieldProps = {
  applyTypedCode: WalletSelection['applyTypedCode'];
  fieldRef: RefObject<TextFieldRef | null>;
  editable: boolean;
};

function CodeField({ applyTypedCode, fieldRef, editable }: CodeFieldProps) {
  const modals = useModalController();
  return (
    <RedeemableManualInput
      isBottomSheetContext
      textFieldRef={fieldRef}
      editable={editable}
      onVoucherInput={(code) => applyTypedCode(code, modals)}
    />
  );
}

type ItemListProps = {
  walletSelection: WalletSelection;
  canOnlyDeselect: boolean;
};

function ItemList({ walletSelection, canOnlyDeselect }: ItemListProps) {
  const modals = useModalController();
  const renderSection = ({ item: section }: { item: Section }) => (
    <View role="radiogroup" aria-label={section.title} style={styles.section}>
      <Text xClass="Title3">{section.title}</Text>
      {section.items.map((item) => {
        const isSelected = walletSelection.isSelected(item.redeem_code);
        return (
          <RedeemableSelectorListItem
            key={item.redeem_code}
            id={item.redeem_code}
            title={getRedeemableName(item)}
            isSelected={isSelected}
            isDisabled={canOnlyDeselect && !isSelected}
            onPress={() => walletSelection.toggleItem(item, modals)}
          />
        );
      })}
    </View>
  );
  return (
    <SheetFlatList
      data={convertToSectionList(walletSelection.sections)}
      renderItem={renderSection}
      ListFooterComponent={walletSelection.isLoading ? <ActivityIndicator showLogo={false} size="small" /> : undefined}
    />
  );
}

type ListItemProps = { id: string; title: string; isSelected: boolean; isDisabled: boolean; onPress: () => void };

const RedeemableSelectorListItem = ({ id, title, isSelected, isDisabled, onPress }: ListItemProps) => (
  <RadioItem
    item={{ id, label: title }}
    selected={isSelected}
    disabled={isDisabled}
    style={isDisabled && styles.disabled}
    onPress={onPress}
  />
);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  hidden: { display: 'none' },
  spinner: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  header: { gap: 12, padding: 20 },
  section: { gap: 8, paddingHorizontal: 20, paddingBottom: 20 },
  disabled: { opacity: 0.5 },
});
