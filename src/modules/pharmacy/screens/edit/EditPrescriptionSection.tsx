/*
 * Shows a prescription file with a sheet over it, in which a small stack of screens edits the
 * order. One temporary basket is created at the top and shared through context, so the sheet's
 * screens work on the same edits while the patient moves between them. Heights flow the other way:
 * the container reports its layout, a sheet page reports its header height through a second
 * context, and the two positions of the sheet are computed from both.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { useEffect, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';

import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { onKeyboardChange } from '@/platform/input/keyboard';

import { HANDLE_HEIGHT, PullSheet } from '../../components/PullSheet';
import { getPatientRecordToken } from '../../prescriptions/files';
import { PrescriptionViewer } from '../../prescriptions/PrescriptionViewer';
import { usePrescriptionActions } from '../../prescriptions/usePrescriptionActions';
import { type SheetScreenName, SheetScreenNames } from '../../routeNames';
import { ItemsToOrder } from './ItemsToOrder';
import { OrderInstructions } from './OrderInstructions';
import { SearchCatalog } from './SearchCatalog';
import { BottomSheetSnapPointContext } from './SheetPage';
import { Context_EditPrescriptionSection, useTempPrescriptionBasket } from './useTempPrescriptionBasket';

/** Shows a prescription file, and a bottom sheet in which the patient edits the items to order. */
export function EditPrescriptionSection({ route }: ScreenProps<'Pharmacy/EditPrescriptionSection'>) {
  const { prescriptionID = '', targetBottomSheet } = route.params ?? {};
  const { details: prescription, prescriptionName } = usePrescriptionActions(prescriptionID);
  const editor = useTempPrescriptionBasket(prescriptionID);
  // Guards the screen while the editor is loading, so that the patient doesn't leave in the middle
  // of it.
  usePreventLeaving(editor.isLoading);
  return (
    <Context_EditPrescriptionSection value={editor}>
      <PlainScreen
        title={prescriptionName}
        headType="close"
        topBarType="default"
        ready={editor.isReady}
        showLoading={editor.isLoading}
        loadingScreenType="inner"
        disableScroll
      >
        <PrescriptionViewer
          uploadid={prescription?.uploadid}
          token={getPatientRecordToken(prescription)}
          hasBottomSheet
        />
        <EditPrescriptionBottomSheet initialScreen={targetBottomSheet} />
      </PlainScreen>
    </Context_EditPrescriptionSection>
  );
}

type BottomSheetProps = { initialScreen?: SheetScreenName };

/**
 * The part of the container, measured from its top, that the expanded sheet leaves uncovered.
 */
const topSpace = 70;

/** The positions of the sheet, as indexes of `possibleHeights`. */
const SheetPositions = { collapsed: 0, expanded: 1 };

/**
 * Owns the sheet position. It changes when the patient drags the sheet, when the keyboard opens
 * and when something inside the sheet gains focus.
 */
function EditPrescriptionBottomSheet({ initialScreen }: BottomSheetProps) {
  const [containerHeight, setContainerHeight] = useState(0);
  const [headerHeight, setHeaderHeight] = useState(0);
  const [sheetPosition, setSheetPosition] = useState(SheetPositions.expanded);
  useEffect(
    () =>
      onKeyboardChange((isShown) => {
        // The keyboard needs the expanded sheet, because the collapsed one leaves room for just
        // the handle and the header. Hiding the keyboard leaves the position alone.
        if (isShown) setSheetPosition(SheetPositions.expanded);
      }),
    [],
  );

  const updateContainerHeight = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // In a browser, a screen reports a height of 0 while another screen covers it.
    if (layout.height > 0) setContainerHeight(layout.height);
  };
  // Focus can reach content that is out of view, since the content keeps its full height while
  // collapsed. Expanding brings the focused element into view.
  const expandIfCollapsed = () => {
    if (sheetPosition === SheetPositions.collapsed) setSheetPosition(SheetPositions.expanded);
  };

  // `headerHeight` is 0 until a page reports its header, so at first the collapsed sheet is only
  // as high as its handle.
  const collapsedHeight = headerHeight + HANDLE_HEIGHT;
  // A container of 800 gives 730. Before the first layout the container is 0, and the lower bound
  // turns -70 into 0.
  const expandedHeight = Math.max(0, containerHeight - topSpace);
  // The content has this height even while the sheet is collapsed.
  const contentHeight = Math.max(0, expandedHeight - HANDLE_HEIGHT);

  return (
    <View style={styles.container} onLayout={updateContainerHeight}>
      <PullSheet possibleHeights={[collapsedHeight, expandedHeight]} index={sheetPosition} onChange={setSheetPosition}>
        <View style={{ height: contentHeight }} onFocus={expandIfCollapsed}>
          <BottomSheetSnapPointContext value={setHeaderHeight}>
            <EditBottomSheetNavigator initialScreen={initialScreen} />
          </BottomSheetSnapPointContext>
        </View>
      </PullSheet>
    </View>
  );
}

/**
 * Created once at module level. Creating it during render would produce new component types each
 * time, and React would remount the screens and lose their state.
 */
const Stack = createNativeStackNavigator();

/**
 * Without `initialScreen`, the navigator starts at the first screen listed, `ItemsToOrder`.
 */
const EditBottomSheetNavigator = ({ initialScreen }: BottomSheetProps) => (
  <Stack.Navigator
    initialRouteName={initialScreen}
    screenOptions={{ headerShown: false, animation: 'fade_from_bottom' }}
  >
    <Stack.Screen name={SheetScreenNames.ItemsToOrder} component={ItemsToOrder} />
    <Stack.Screen name={SheetScreenNames.SearchCatalog} component={SearchCatalog} />
    <Stack.Screen name={SheetScreenNames.OrderInstructions} component={OrderInstructions} />
  </Stack.Navigator>
);

/**
 * The container fills the whole screen above the viewer. With `box-none` it takes no touches
 * itself, so the file stays usable wherever the sheet doesn't cover it.
 */
const styles = StyleSheet.create({ container: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' } });
