import { StyleSheet, View } from 'react-native';

import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import type { CustomItem } from '@/modules/forms/items/custom';
import type { ItemProps, ItemResult, SetItemValue } from '@/modules/forms/types';
import { ScreenNames } from '@/modules/modals/terms/constants';
import { BookingDetails } from '@/modules/orderDetails/blocks/BookingDetails';
import { AppLogo, LogoWithName } from '@/modules/orderDetails/blocks/logos';
import { PatientDetails } from '@/modules/orderDetails/blocks/PatientDetails';
import { PaymentBreakdown } from '@/modules/orderDetails/prices/PaymentBreakdown';
import { processedByList, providersEnumerator } from '@/modules/orderDetails/prices/providers';

import { ConsentCheckbox } from '../../components/ConsentCheckbox';
import { hasConsented } from '../../consent';
import { useItemReturnTarget } from '../../items/helpers';
import type { HomeServiceOrderPayload } from '../bookingPayload';

type Props = ItemProps<unknown, { getBookingPayload: () => HomeServiceOrderPayload }>;

export const RenderItem__Breakdown = ({ sharedData }: Props) => (
  <PaymentBreakdown bookingPayload={sharedData.getBookingPayload()} />
);

export const RenderItem__BookingDetails = ({ sharedData }: Props) => (
  <BookingDetails orderData={sharedData.getBookingPayload()} />
);

export const RenderItem__PatientDetails = ({ sharedData }: Props) => (
  <PatientDetails orderData={sharedData.getBookingPayload()} />
);

export function RenderItem__OrderProcessedByHomeService({ sharedData }: Props) {
  const { providers } = providersEnumerator(sharedData.getBookingPayload());
  const laboratories = processedByList(providers);
  return (
    <View style={styles.laboratories}>
      <Headings heading="Your lab test(s) will be:" containerStyle={styles.heading} />
      <Text xClass="Body3">Administered by</Text>
      <AppLogo height={56} />
      {laboratories.length > 0 && <Text xClass="Body3">Processed by</Text>}
      {laboratories.map(({ id, ...logo }) => (
        <LogoWithName key={id} {...logo} height={40} />
      ))}
    </View>
  );
}

export function RenderItem__TermsAndConditions(props: ItemProps<CustomItem<boolean>>) {
  const { item, setValue: createSetter, targetData } = props;
  const returnTarget = useItemReturnTarget(props);
  const setConsent = createSetter(targetData, item.id);
  return <ConsentCheckbox value={item.value} returnTarget={returnTarget} onChange={setConsent} />;
}

RenderItem__TermsAndConditions.__validator = ({ value }: CustomItem<boolean>) => ({ valid: value || null });

RenderItem__TermsAndConditions.__screenParamsHandler = (setItem: SetItemValue, { source, value }: ItemResult) => {
  const isTermsResult = source === ScreenNames.TermsAndConditions;
  if (isTermsResult) setItem(hasConsented({ value }));
  return isTermsResult;
};

const styles = StyleSheet.create({
  laboratories: { alignSelf: 'center', alignItems: 'center', gap: 20, width: '100%', maxWidth: 360 },
  heading: { marginTop: 10, marginBottom: 20 },
});
