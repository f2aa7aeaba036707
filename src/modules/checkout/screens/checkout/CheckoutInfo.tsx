import { memo, useState } from 'react';
import { type NativeScrollEvent, ScrollView, StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Button } from '@/components/buttons/Button';
import { CentredScreen } from '@/components/layout/CentredScreen';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Note } from '@/components/widgets/notes/Note';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { useAppSelector } from '@/core/store/useAppSelector';
import { SHOULD_SHOW_SUBTOTAL } from '@/modules/orders/basket/constants';
import { calculateBasketTotalPrice } from '@/modules/orders/basket/prices';
import { BANNER_HEIGHT, FastResponseFooter } from '@/modules/pharmacy/components/FastResponseBanner';
import { pricesPendingMessage, TotalCost } from '@/modules/pharmacy/components/TotalCost';

import { Form_AddressField } from './Form_AddressField';
import { Form_PWDSCField } from './Form_PWDSCField';
import { Form_TermsAndConditionsField, PaymentOptions } from './Form_TermsAndConditionsField';
import { Form__Pharmacy, FormActions } from './form';
import { useCheckout } from './useCheckout';

const title = 'Customer Information';
/** The space below the last field. The banner above the footer expands while this space is visible. */
const bottomSpace = 90;
const bannerMargin = 20;

function isCloseToBottom({ layoutMeasurement, contentOffset, contentSize }: NativeScrollEvent) {
  // While the screen is hidden, all sizes are 0.
  if (contentSize.height <= 0) return false;
  const visibleEnd = contentOffset.y + layoutMeasurement.height;
  return visibleEnd >= contentSize.height - bottomSpace;
}

export function CheckoutInfo() {
  const { pharmacy, contextFormData: formStore, formActions, isIncomplete, isSending, onSubmit } = useCheckout();
  const [isAtBottom, setIsAtBottom] = useState(false);
  const [footerHeight, setFooterHeight] = useState(180);

  if (pharmacy.isBusy) {
    return (
      <CentredScreen>
        <ActivityIndicator />
      </CentredScreen>
    );
  }
  if (pharmacy.hasFailed) {
    return (
      <PlainScreen ready disableScroll topBarType="default" title={title} showTail={false}>
        <CentredScreen>
          <Text role="alert" xClass="Body1">
            Please try again
          </Text>
          <Button xClass="btn004Blue" title="Retry" onPress={pharmacy.refresh} />
        </CentredScreen>
      </PlainScreen>
    );
  }

  // `Fields` already has a padding of `bottomSpace`.
  const paddingBottom = footerHeight + bannerMargin + BANNER_HEIGHT - bottomSpace;
  const footer = (
    <FastResponseFooter expand={isAtBottom} onLayout={({ nativeEvent }) => setFooterHeight(nativeEvent.layout.height)}>
      {SHOULD_SHOW_SUBTOTAL && <Subtotal />}
      <BottomButton
        onlyPrimary
        primaryTitle="Send to Pharmacist"
        primaryDisabled={isIncomplete || isSending}
        isPrimaryLoading={isSending}
        onPressPrimary={onSubmit}
      />
    </FastResponseFooter>
  );

  return (
    <Form__Pharmacy value={formStore}>
      <FormActions value={formActions}>
        <PlainScreen
          ready
          disableScroll
          topBarType="default"
          title={title}
          showTail={false}
          showLoading={isSending}
          lastComponent={footer}
        >
          <ScrollView
            scrollEventThrottle={16}
            onScroll={({ nativeEvent }) => setIsAtBottom(isCloseToBottom(nativeEvent))}
            contentContainerStyle={{ paddingBottom }}
          >
            <Fields />
          </ScrollView>
        </PlainScreen>
      </FormActions>
    </Form__Pharmacy>
  );
}

/** Memoized, because the screen renders again after each change to the form. */
const Fields = memo(function Fields() {
  return (
    <View style={styles.fields}>
      <Headings heading="Just a few more things before we send your inquiry to our pharmacists!" />
      <Note
        textString={
          <>
            {'Please provide the information below.\n Fields marked with '}
            <Text xClass={['Body4', 'crimson']}>*</Text> are required.
          </>
        }
      />
      <Form_PWDSCField />
      <Form_AddressField />
      <View style={styles.payment}>
        <Text role="heading" xClass="Title3">
          Payment Options
        </Text>
        <PaymentOptions />
        <Form_TermsAndConditionsField />
      </View>
    </View>
  );
});

function Subtotal() {
  const price = useAppSelector((state) => calculateBasketTotalPrice(state.Pharmacy.basket));
  return (
    <View style={styles.subtotal}>
      <TotalCost title="Subtotal" hasDisclaimer subtitle={pricesPendingMessage} price={price} />
    </View>
  );
}

const styles = StyleSheet.create({
  fields: { gap: 25, padding: 20, paddingBottom: bottomSpace },
  payment: { gap: 10 },
  subtotal: { padding: 20, backgroundColor: Theme.Colors.brand.white },
});
