import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import type { ScreenProps } from '@/core/navigation/Route';
import { StackActions } from '@/core/navigation/StackActions';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { PageTypes } from '@/modules/files/kinds';
import { useOrderFlows } from '@/modules/files/ordering/useOrderFlows';
import { OrderScreenNames } from '@/modules/orders/routeNames';

/** Lets the patient choose what to order with a doctor's file: medicines or lab tests. */
export function OrderTypeSwitch({
  route: { params: file = {} },
}: ScreenProps<typeof OrderScreenNames.OrderTypeSwitch>) {
  const navigation = useNavigation();
  const hasBasket = useFeatureFlagSelector((flags) => flags.app_vxpharmacyv35);
  const { uploadid, token, pagetype } = file;
  const { orderMedicines, isAddingToBasket } = useOrderFlows();

  function goToPharmacy() {
    if (hasBasket) {
      orderMedicines(file);
      return;
    }
    const formParams = { formType: 'MedicineOrders', prescriptionDetails: file } as const;
    navigation.dispatch(StackActions.replace('FormScreen', formParams));
  }
  const goToLaboratory = () =>
    navigation.dispatch(StackActions.replace(OrderScreenNames.LabServiceType, { token, uploadid }));

  return (
    <PlainScreen headType="close" ready>
      <View style={styles.content}>
        <Text role="heading" xClass={['_headerBold', 'textCenter']} style={styles.heading}>
          Order this Prescription
        </Text>
        <Button
          xClass={['secondaryLight', 'bookbutton', 'marginB10']}
          title="Order Medicine"
          isLoading={isAddingToBasket}
          onPress={goToPharmacy}
        />
        <Button
          xClass={[pagetype === PageTypes.labtest ? 'primary' : 'secondaryLight', 'bookbutton', 'marginB10']}
          title="Order Laboratory"
          onPress={goToLaboratory}
        />
      </View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, justifyContent: 'center', padding: 30, paddingBottom: 90 },
  heading: { marginBottom: 30 },
});
