import { type Ref, type RefObject, useCallback, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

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
} from './listing';
import { RedeemableManualInput } from './RedeemableManualInput';
import { type Selector, type SelectorProps, useRedeemableSelector } from './useRedeemableSelector';

export type RedeemableSelectorRef = { bottomSheetOpen: () => void; bottomSheetClose: () => void };

type Props = SelectorProps & { ref?: Ref<RedeemableSelectorRef> };

/** Lets the patient select a coupon and a gift card for a bill. The parent sends the changes to the payment gateway. */
export function RedeemableSelectorBottomSheet({ ref, ...selectorProps }: Props) {
  const selector = useRedeemableSelector(selectorProps);
  const sheetRef = useRef<SheetRef>(null);
  const codeFieldRef = useRef<TextFieldRef>(null);
  const [headerHeight, setHeaderHeight] = useState(90);
  const timer = useTimer();
  useImperativeHandle(ref, () => ({
    bottomSheetOpen: () => sheetRef.current?.present(),
    bottomSheetClose: () => sheetRef.current?.dismiss(),
  }));

  // Close the keyboard before the sheet.
  const closeSheet = useCallback(() => {
    codeFieldRef.current?.blur();
    timer.start(150, () => sheetRef.current?.dismiss());
  }, [timer]);

  const bill = selectorProps.transactionObject;
  const isCovered = isTransactionZeroed(bill) || isTransactionBypassed(bill);
  const isEmpty = !selector.isLoading && !getRedeemableCodeStrings(selector.sections).length;
  const handleIndexChange = (index: number) => {
    if (index < 0) return;
    if (isEmpty) codeFieldRef.current?.onPress();
    else codeFieldRef.current?.blur();
  };
  return (
    <BottomSheetModalWrapper
      ref={sheetRef}
      label="My Wallet"
      containerComponent={SheetLayer}
      enableDynamicSizing={false}
      snapPoints={[isEmpty ? headerHeight + 75 : '50%']}
      keyboardBehavior="interactive"
      keyboardBlurBehavior="restore"
      onPressBackdrop={closeSheet}
      onChange={handleIndexChange}
    >
      {selector.isBusy && (
        <View style={styles.spinner}>
          <ActivityIndicator />
        </View>
      )}
      {/* Stays mounted while busy, so that the typed code is kept if the request fails. */}
      <View style={selector.isBusy ? styles.hidden : styles.fill}>
        <View
          style={styles.header}
          onLayout={({ nativeEvent: { layout } }) => layout.height > 0 && setHeaderHeight(layout.height)}
        >
          <Text role="heading" xClass="Title1">
            My Wallet
          </Text>
          <CodeField selector={selector} fieldRef={codeFieldRef} editable={(bill?.total_amount?.value ?? 0) > 0} />
          {selector.failedLists.map(({ title, refresh, isBusy }) => (
            <LoadErrorLine key={title} contentName={title} onRetry={refresh} isRetrying={isBusy} />
          ))}
        </View>
        <RedeemableList selector={selector} isCovered={isCovered} />
      </View>
    </BottomSheetModalWrapper>
  );
}

type CodeFieldProps = { selector: Selector; fieldRef: RefObject<TextFieldRef | null>; editable: boolean };

function CodeField({ selector, fieldRef, editable }: CodeFieldProps) {
  const modals = useModalController();
  return (
    <RedeemableManualInput
      isBottomSheetContext
      textFieldRef={fieldRef}
      editable={editable}
      onVoucherInput={(code) => selector.inputVoucher(code, modals)}
    />
  );
}

/** `isCovered`: nothing is left to pay, so the patient can only remove items. */
function RedeemableList({ selector, isCovered }: { selector: Selector; isCovered: boolean }) {
  const modals = useModalController();
  const renderSection = ({ item: { title, data } }: { item: Section }) => (
    <View role="radiogroup" aria-label={title} style={styles.section}>
      <Text xClass="Title3">{title}</Text>
      {data.map((item) => {
        const isSelected = selector.isApplied(item.redeem_code);
        return (
          <RedeemableSelectorListItem
            key={item.redeem_code}
            id={item.redeem_code}
            title={getRedeemableName(item)}
            isSelected={isSelected}
            isDisabled={isCovered && !isSelected}
            onSelect={() => selector.toggleItem(item, modals)}
          />
        );
      })}
    </View>
  );
  return (
    <SheetFlatList
      data={convertToSectionList(selector.sections)}
      renderItem={renderSection}
      ListFooterComponent={selector.isLoading ? <ActivityIndicator showLogo={false} size="small" /> : undefined}
    />
  );
}

type ListItemProps = { id: string; title: string; isSelected: boolean; isDisabled: boolean; onSelect: () => void };

const RedeemableSelectorListItem = ({ id, title, isSelected, isDisabled, onSelect }: ListItemProps) => (
  <RadioItem
    item={{ id, label: title }}
    selected={isSelected}
    disabled={isDisabled}
    style={isDisabled && styles.disabled}
    onPress={onSelect}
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
