/*
 * Shows the express booking as one screen whose content changes with the current step.
 * `useExpressBooking` supplies the step, the form's props and the actions, and the buttons and the
 * back key call those actions. A new step number flows down to the inner navigator, where
 * `CurrentStepOpener` turns it into a navigation. The form's provider wraps that navigator, so the
 * steps share one form. If the catalogue can't be loaded, a retry message takes the place of the
 * form.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { memo, type ReactNode, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useKeyboardShown } from '@/core/hooks/useKeyboardShown';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { LoadFailure } from '@/modules/forms/controller/LoadFailure';
import { Styles as formStyles } from '@/modules/forms/controller/styles';
import { HPExpressProgressBar, Steps } from '@/modules/orderDetails/blocks/HPExpressProgressBar';
import { HPExpressScreenNames } from '@/modules/orders/routeNames';

import { fetchErrorMessage, labServicesTitle } from '../../constants';
import { FormHPExpress } from '../../express/fieldNames';
import { HPExpressBookingDetails } from './booking/HPExpressBookingDetails';
import { HPExpressSummary } from './HPExpressSummary';
import { HPExpressPatientsDetails } from './patients/HPExpressPatientsDetails';
import { LAST_STEP, useExpressBooking } from './useExpressBooking';

/** The form for an express booking: lab tests at a branch of the laboratory, at a fixed time. */
export function HPExpressLanding({ route }: ScreenProps<typeof HPExpressScreenNames.hpExpressIndex>) {
  const booking = useExpressBooking(route.params);
  const { step, catalogQuery } = booking;
  const isKeyboardShown = useKeyboardShown();
  // The back key and the "Back" button run the same action, so both change `step` and the inner
  // screen follows.
  useBackKey(booking.openPreviousStep);

  // These buttons sit outside the inner navigator, so one pair serves each step. They are left out
  // while the keyboard is shown.
  const buttons = (
    <BottomButton
      primaryTitle={step === LAST_STEP ? 'Send for Review' : 'Continue'}
      primaryDisabled={!booking.canContinue}
      enableFauxDisabled
      onPressPrimary={booking.openNextStep}
      secondaryTitle="Back"
      onPressSecondary={booking.openPreviousStep}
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
      ready={!catalogQuery.isBusy}
      showLoading={booking.isSubmitting}
      lastComponent={!isKeyboardShown && buttons}
    >
      <View style={[formStyles.steps, styles.progressBar]}>
        <HPExpressProgressBar currentStep={step} />
      </View>
      {catalogQuery.hasFailed ? (
        <View style={formStyles.error}>
          <LoadFailure title={fetchErrorMessage} onRetry={catalogQuery.refresh} />
        </View>
      ) : (
        <FormHPExpress.FormContextProvider {...booking.formProviderProps}>
          <StepNavigator step={step} />
        </FormHPExpress.FormContextProvider>
      )}
    </PlainScreen>
  );
}

/**
 * Created once, outside the components. A navigator created during a render would be a new
 * component type each time, and React would remount the steps.
 */
const Stack = createNativeStackNavigator();
/**
 * A swipe back would close an inner screen without changing `step`, and the progress bar and
 * buttons would no longer match the content. That's why gestures are disabled.
 */
const screenOptions = { headerShown: false, animation: 'none', gestureEnabled: false } as const;

/** `CurrentStepOpener` opens another screen when `step` changes. The screens of the previous steps stay mounted. */
const StepNavigator = memo(({ step }: { step: number }) => (
  <Stack.Navigator
    screenOptions={screenOptions}
    layout={({ navigation, children }) => (
      <CurrentStepOpener step={step} navigate={navigation.navigate}>
        {children}
      </CurrentStepOpener>
    )}
  >
    <Stack.Screen name={HPExpressScreenNames.hpExpressPatients} component={HPExpressPatientsDetails} />
    <Stack.Screen name={HPExpressScreenNames.hpExpressBooking} component={HPExpressBookingDetails} />
    <Stack.Screen name={HPExpressScreenNames.hpExpressSummary} component={HPExpressSummary} />
  </Stack.Navigator>
));

type CurrentStepOpenerProps = {
  step: number;
  navigate: (screenName: string, params: undefined, options: { pop: true }) => void;
  children: ReactNode;
};

/**
 * Keeps the inner navigator in line with `step`, which is the only source of truth. It renders its
 * children unchanged and exists for its effect, which needs the `navigate` function from the
 * navigator's layout.
 */
function CurrentStepOpener({ step, navigate, children }: CurrentStepOpenerProps) {
  const previousStepRef = useRef(step);
  useLayoutEffect(() => {
    // Does nothing on the first run, when the navigator already shows its first screen, or when
    // only `navigate` has changed.
    if (step === previousStepRef.current) return;
    // The id has to equal the name of a `Stack.Screen` above. For example, a change of `step` to 1
    // opens the screen named in `Steps[1].id`. The cast hides a missing entry from the type
    // checker, so `step` must be an index of `Steps`.
    const screenName = Steps[step]?.id as string;
    // If the patient goes back, `pop` closes the later steps.
    navigate(screenName, undefined, { pop: true });
    previousStepRef.current = step;
  }, [step, navigate]);
  return children;
}

const styles = StyleSheet.create({ progressBar: { paddingBottom: 10 } });
