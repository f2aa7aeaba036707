import { useNavigation } from '@react-navigation/native';
import Flask from '@tabler/icons/outline/flask.svg';
import Send from '@tabler/icons/outline/send.svg';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomBar } from '@/components/bottom/BottomBar';
import { Button } from '@/components/buttons/Button';
import { LineIllustration } from '@/components/illustrations/LineIllustration';
import { Text } from '@/components/text/StyledText';
import { useBackKey } from '@/core/hooks/useBackKey';
import { logEvent } from '@/core/logging/logging';
import { openTab } from '@/core/navigation/openTab';
import type { ScreenProps } from '@/core/navigation/Route';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { store } from '@/core/store/store';
import { sendingState } from '@/modules/orders/constants';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import { type OrderRejection, submitDiagnosticsForm } from '@/modules/orders/service';

import { createLabRequestPayload } from './labRequest';

type Props = ScreenProps<typeof OrderScreenNames.LabOrderResult>;

type Message = { heading: string; lines: string[] };

const sendingMessage: Message = { heading: 'Sending your lab test request...', lines: [] };

const rejectionMessages: Partial<Record<number, Message>> = {
  [sendingState.EXCEED]: {
    heading: 'Requests Exceeded!',
    lines: [
      'The number of current requests have reached the allowed number of pending orders.',
      'Please try again later.',
    ],
  },
  [sendingState.PARTNERCODE_NONEXIST]: {
    heading: 'Pharmacy Unavailable!',
    lines: ['The pharmacy you chosen is unavailable or does not seem to exist.', 'Please try again.'],
  },
  [sendingState.REQUEST_FAILED]: { heading: 'Request Failed', lines: ['Try requesting at a later time.'] },
};

const unknownErrorMessage: Message = { heading: 'Error', lines: ['Not sure what happened.', 'Go back and try again.'] };

const goToTabbed = () => void openTab();

/** Sends a doctor's lab request to the chosen branch. */
export function LabOrderResult({ route: { params } }: Props) {
  // After a success, `requestState` stays `SENDING` until this hook has opened the order's screen.
  const requestState = useSendLabRequest(params);
  useBackKey(goToTabbed);
  const isSending = requestState === sendingState.SENDING;
  const hasFailed = !isSending;
  const rejectionMessage = rejectionMessages[requestState];
  const hasUnknownError = hasFailed && !rejectionMessage;
  const { heading, lines } = isSending ? sendingMessage : (rejectionMessage ?? unknownErrorMessage);
  const bottomButton = rejectionMessage && (
    <BottomBar>
      <Button xClass="primary" title="Done" onPress={goToTabbed} />
    </BottomBar>
  );
  return (
    <PlainScreen showTopBar={false} ready lastComponent={bottomButton}>
      <View style={styles.content}>
        {isSending && <LineIllustration drawing={Flask} badge={Send} size={160} />}
        <Text role="heading" xClass={['_headerBold', 'textCenter']}>
          {heading}
        </Text>
        {lines.map((line) => (
          <Text key={line} xClass={['Paragraph1', 'textCenter']}>
            {line}
          </Text>
        ))}
        {hasUnknownError && <Button xClass="primary" title="Go Back" onPress={goToTabbed} />}
      </View>
    </PlainScreen>
  );
}

/** Returns the error code after a failure. Before that, and after a success, returns `sendingState.SENDING`. */
function useSendLabRequest({ data: form, pharmacyObject }: Props['route']['params'] = {}): number {
  const navigation = useNavigation();
  const screenActions = useScreenActions();
  const [requestState, setRequestState] = useState<number>(sendingState.SENDING);

  const sendLabRequest = useEffectEvent(() => {
    if (!form) return navigation.goBack();
    const { selectedToken, uploadid } = form;
    const analyticsData = { overall: `_${selectedToken}__${uploadid}` };
    const handleError = (errorCode: number = sendingState.ERROR) => {
      logEvent('Order__LabsExpress__FAIL')(analyticsData);
      setRequestState(errorCode);
    };
    const patientRecord = store.getState().Account.details.tokens.find(({ token }) => token === selectedToken);
    if (!patientRecord) return handleError();

    const partnercode = form.partnercode || pharmacyObject?.partnercode;
    const payload = createLabRequestPayload({ ...form, partnercode });
    logEvent('MedOrder_3')({ token: `_${selectedToken}`, uploadid: `_${uploadid}` });
    submitDiagnosticsForm(patientRecord, payload).then(
      (placedOrder) => {
        logEvent('Order__LabsExpress__SUCCESS')(analyticsData);
        screenActions.replace(OrderScreenNames.LabOrderDetails, { ...placedOrder, ...payload, selectedToken });
      },
      ({ _isCancel: isCancelled, result: errorCode }: OrderRejection) => {
        if (!isCancelled) handleError(errorCode);
      },
    );
  });
  useEffect(() => sendLabRequest(), []);
  return requestState;
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 15, padding: 30 },
});
