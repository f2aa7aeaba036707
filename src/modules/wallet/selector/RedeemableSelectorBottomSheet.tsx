import { type Ref, type RefObject, useCallback, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import type { TextFieldRef } from '@/components/inputs/TextField';
import { Text } from '@/components/text/StyledText';
import { NotLoadedLine } from '@/components/widgets/notes/NotLoaded';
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

/** Chooses the coupon and the gift card of a bill. The gateway is its host's to talk to. */
export function RedeemableSelectorBottomSheet({ ref, ...host }: SelectorProps & { ref?: Ref<RedeemableSelectorRef> }) {
  const selector = useRedeemableSelector(host);
  const sheet = useRef<SheetRef>(null);
  const field = useRef<TextFieldRef>(null);
  const [headerHeight, setHeaderHeight] = useState(90);
  const timer = useTimer();
  useImperativeHandle(ref, () => ({
    bottomSheetOpen: () => sheet.current?.present(),
    bottomSheetClose: () => sheet.current?.dismiss(),
  }));

  // The keyboard goes first.
  const leave = useCallback(() => {
    field.current?.blur();
    timer.start(150, () => sheet.current?.dismiss());
  }, [timer]);

  const bill = host.transactionObject;
  const isEmpty = !selector.isLoading && !getRedeemableCodeStrings(selector.sections).length;
  return (
    <BottomSheetModalWrapper
      ref={sheet}
      label="My Wallet"
      containerComponent={SheetLayer}
      enableDynamicSizing={false}
      snapPoints={[isEmpty ? headerHeight + 75 : '50%']}
      keyboardBehavior="interactive"
      keyboardBlurBehavior="restore"
      onPressBackdrop={leave}
      onChange={(index) => index >= 0 && (isEmpty ? field.current?.onPress() : field.current?.blur())}
    >
      {selector.isBusy && (
        <View style={styles.spinner}>
          <ActivityIndicator />
        </View>
      )}
      {/* It is only hidden, so that a typed code outlasts a failure. */}
      <View style={selector.isBusy ? styles.hidden : styles.fill}>
        <View
          style={styles.header}
          onLayout={({ nativeEvent: { layout } }) => layout.height > 0 && setHeaderHeight(layout.height)}
        >
          <Text role="heading" xClass="Title1">
            My Wallet
          </Text>
          <CodeField selector={selector} field={field} editable={(bill?.total_amount?.value ?? 0) > 0} />
          {selector.missing.map(({ what, refresh, isBusy }) => (
            <NotLoadedLine key={what} what={what} onRetry={refresh} isRetrying={isBusy} />
          ))}
        </View>
        <Redeemables selector={selector} isCovered={isTransactionZeroed(bill) || isTransactionBypassed(bill)} />
      </View>
    </BottomSheetModalWrapper>
  );
}

type CodeFieldProps = { selector: Selector; field: RefObject<TextFieldRef | null>; editable: boolean };

function CodeField({ selector, field, editable }: CodeFieldProps) {
  const modals = useModalController();
  return (
    <RedeemableManualInput
      isBottomSheetContext
      textFieldRef={field}
      editable={editable}
      onVoucherInput={(code) => selector.inputVoucher(code, modals)}
    />
  );
}

function Redeemables({ selector, isCovered }: { selector: Selector; isCovered: boolean }) {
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
            onSelect={() => selector.select(item, modals)}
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

type RowProps = { id: string; title: string; isSelected: boolean; isDisabled: boolean; onSelect: () => void };

const RedeemableSelectorListItem = ({ id, title, isSelected, isDisabled, onSelect }: RowProps) => (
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
