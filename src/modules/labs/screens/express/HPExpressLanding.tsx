import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { memo, type ReactNode, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useKeyboardShown } from '@/core/hooks/useKeyboardShown';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { LoadFailure } from '@/modules/forms/host/LoadFailure';
import { Styles } from '@/modules/forms/host/styles';
import { HPExpressProgressBar, Steps } from '@/modules/orderDetails/blocks/HPExpressProgressBar';
import { HPExpressScreenNames as Names } from '@/modules/orders/routeNames';

import { labServicesTitle, notFetched } from '../../constants';
import { FormHPExpress } from '../../express/fieldNames';
import { HPExpressBookingDetails } from './booking/HPExpressBookingDetails';
import { HPExpressSummary } from './HPExpressSummary';
import { HPExpressPatientsDetails } from './patients/HPExpressPatientsDetails';
import { LAST_STEP, useExpressBooking } from './useExpressBooking';

/** Books a visit at a branch in three steps: patients, booking details, summary. */
export function HPExpressLanding({ route }: ScreenProps<typeof Names.hpExpressIndex>) {
  const { step, catalog, form, ...booking } = useExpressBooking(route.params);
  const isKeyboardUp = useKeyboardShown();
  useBackKey(booking.back);

  const buttons = (
    <BottomButton
      primaryTitle={step === LAST_STEP ? 'Send for Review' : 'Continue'}
      primaryDisabled={!booking.canGoOn}
      enableFauxDisabled
      onPressPrimary={booking.goOn}
      secondaryTitle="Back"
      onPressSecondary={booking.back}
    />
  );
  return (
    <PlainScreen
      pageKey={step}
      title={labServicesTitle}
      headType="close"
      topBarType="default"
      onPress={booking.close}
      disableScroll
      ready={!catalog.isBusy}
      showLoading={booking.submitting}
      lastComponent={!isKeyboardUp && buttons}
    >
      <View style={[Styles.steps, styles.steps]}>
        <HPExpressProgressBar currentStep={step} />
      </View>
      {catalog.hasFailed ? (
        <View style={Styles.error}>
          <LoadFailure title={notFetched} onRetry={catalog.refresh} />
        </View>
      ) : (
        <FormHPExpress.FormContextProvider {...form}>
          <StepStack step={step} />
        </FormHPExpress.FormContextProvider>
      )}
    </PlainScreen>
  );
}

const Stack = createNativeStackNavigator();
const screenOptions = { headerShown: false, animation: 'none', gestureEnabled: false } as const;

const StepStack = memo(({ step }: { step: number }) => (
  <Stack.Navigator
    screenOptions={screenOptions}
    layout={({ navigation, children }) => (
      <FollowStep step={step} show={navigation.navigate}>
        {children}
      </FollowStep>
    )}
  >
    <Stack.Screen name={Names.hpExpressPatients} component={HPExpressPatientsDetails} />
    <Stack.Screen name={Names.hpExpressBooking} component={HPExpressBookingDetails} />
    <Stack.Screen name={Names.hpExpressSummary} component={HPExpressSummary} />
  </Stack.Navigator>
));

type FollowProps = {
  step: number;
  show: (name: string, params: undefined, options: { pop: true }) => void;
  children: ReactNode;
};

/** Brings the counter's step to the front; those after it close. */
function FollowStep({ step, show, children }: FollowProps) {
  const shown = useRef(step);
  useLayoutEffect(() => {
    if (step !== shown.current) show(Steps[step]?.id ?? '', undefined, { pop: true });
    shown.current = step;
  }, [step, show]);
  return children;
}

const styles = StyleSheet.create({ steps: { paddingBottom: 10 } });
