import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { onKeyboardChange } from '@/platform/input/keyboard';

import { HANDLE_HEIGHT, PullSheet } from '../../components/PullSheet';
import { getPrescriptionToken } from '../../prescriptions/files';
import { PrescriptionViewer } from '../../prescriptions/PrescriptionViewer';
import { usePrescriptionActions } from '../../prescriptions/usePrescriptionActions';
import { type SheetScreenName, SheetScreenNames } from '../../routeNames';
import { ItemsToOrder } from './ItemsToOrder';
import { OrderInstructions } from './OrderInstructions';
import { SearchCatalog } from './SearchCatalog';
import { BottomSheetSnapPointContext } from './SheetPage';
import { Context_EditPrescriptionSection, useTempPrescriptionBasket } from './useTempPrescriptionBasket';

/** The prescription's file, and over it a sheet with what is ordered of it. */
export function EditPrescriptionSection({ route }: ScreenProps<'Pharmacy/EditPrescriptionSection'>) {
  const { prescriptionID = '', targetBottomSheet } = route.params ?? {};
  const { details, prescriptionName } = usePrescriptionActions(prescriptionID);
  const copy = useTempPrescriptionBasket(prescriptionID);
  usePreventLeaving(copy.isLoading);
  return (
    <Context_EditPrescriptionSection value={copy}>
      <PlainScreen
        title={prescriptionName}
        headType="close"
        topBarType="default"
        ready={copy.isReady}
        showLoading={copy.isLoading}
        loadingScreenType="inner"
        disableScroll
      >
        <PrescriptionViewer uploadid={details?.uploadid} token={getPrescriptionToken(details)} hasBottomSheet />
        <EditPrescriptionBottomSheet first={targetBottomSheet} />
      </PlainScreen>
    </Context_EditPrescriptionSection>
  );
}

const topInset = 70;
const [lowered, raised] = [0, 1];

function EditPrescriptionBottomSheet({ first }: { first?: SheetScreenName }) {
  const [room, setRoom] = useState(0);
  const [inView, keepInView] = useState(0);
  const [index, setIndex] = useState(raised);
  useEffect(() => onKeyboardChange((shown) => shown && setIndex(raised)), []);
  const full = Math.max(0, room - topInset);

  return (
    <View style={styles.room} onLayout={({ nativeEvent: { layout } }) => layout.height > 0 && setRoom(layout.height)}>
      <PullSheet stops={[inView + HANDLE_HEIGHT, full]} index={index} onChange={setIndex}>
        {/* It keeps its height while the sheet is lowered, so that only its header shows. */}
        <View
          style={{ height: Math.max(0, full - HANDLE_HEIGHT) }}
          onFocus={() => index === lowered && setIndex(raised)}
        >
          <BottomSheetSnapPointContext value={keepInView}>
            <EditBottomSheetNavigator first={first} />
          </BottomSheetSnapPointContext>
        </View>
      </PullSheet>
    </View>
  );
}

const Stack = createNativeStackNavigator();

/** A step back from its first screen leaves the edit screen. */
const EditBottomSheetNavigator = ({ first }: { first?: SheetScreenName }) => (
  <Stack.Navigator initialRouteName={first} screenOptions={{ headerShown: false, animation: 'fade_from_bottom' }}>
    <Stack.Screen name={SheetScreenNames.ItemsToOrder} component={ItemsToOrder} />
    <Stack.Screen name={SheetScreenNames.SearchCatalog} component={SearchCatalog} />
    <Stack.Screen name={SheetScreenNames.OrderInstructions} component={OrderInstructions} />
  </Stack.Navigator>
);

const styles = StyleSheet.create({ room: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' } });
