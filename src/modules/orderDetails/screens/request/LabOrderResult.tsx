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
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { store } from '@/core/store/store';
import { sendingState } from '@/modules/orders/constants';
import { OrderScreenNames } from '@/modules/orders/routeNames';
import { type OrderRefusal, submitDiagnosticsForm } from '@/modules/orders/service';

import { labRequestPayload } from './labRequest';

type Props = ScreenProps<typeof OrderScreenNames.LabOrderResult>;

const refusals: Partial<Record<number, string[]>> = {
  [sendingState.EXCEED]: [
    'Requests Exceeded!',
    'The number of current requests have reached the allowed number of pending orders.',
    'Please try again later.',
  ],
  [sendingState.PARTNERCODE_NONEXIST]: [
    'Pharmacy Unavailable!',
    'The pharmacy you chosen is unavailable or does not seem to exist.',
    'Please try again.',
  ],
  [sendingState.REQUEST_FAILED]: ['Request Failed', 'Try requesting at a later time.'],
};
const unknownError = ['Error', 'Not sure what happened.', 'Go back and try again.'];

const goToTabbed = () => void openTab();

/** Sends a lab request for a chosen branch, and gives way to the new order's details. */
export function LabOrderResult({ route: { params } }: Props) {
  const state = useSending(params);
  useBackKey(goToTabbed);
  const isSending = state === sendingState.SENDING;
  const refusal = refusals[state];
  const [heading, ...lines] = isSending ? ['Sending your lab test request...'] : (refusal ?? unknownError);
  const done = (
    <BottomBar>
      <Button xClass="primary" title="Done" onPress={goToTabbed} />
    </BottomBar>
  );
  return (
    <PlainScreen showTopBar={false} ready lastComponent={refusal && done}>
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
        {!isSending && !refusal && <Button xClass="primary" title="Go Back" onPress={goToTabbed} />}
      </View>
    </PlainScreen>
  );
}

function useSending({ data, pharmacyObject }: Props['route']['params'] = {}) {
  const navigation = useNavigation();
  const ownScreen = useOwnScreen();
  const [state, setState] = useState<number>(sendingState.SENDING);

  const sendRequest = useEffectEvent(() => {
    if (!data) return navigation.goBack();
    const { selectedToken, uploadid } = data;
    const overall = `_${selectedToken}__${uploadid}`;
    const errorState = (result?: number) => {
      logEvent('Order__LabsExpress__FAIL')({ overall });
      setState(result ?? sendingState.ERROR);
    };
    const tokenObject = store.getState().Account.details.tokens.find(({ token }) => token === selectedToken);
    if (!tokenObject) return errorState();

    const body = labRequestPayload({ ...data, partnercode: data.partnercode || pharmacyObject?.partnercode });
    logEvent('MedOrder_3')({ token: `_${selectedToken}`, uploadid: `_${uploadid}` });
    submitDiagnosticsForm(tokenObject, body).then(
      (placed) => {
        logEvent('Order__LabsExpress__SUCCESS')({ overall });
        ownScreen.replace(OrderScreenNames.LabOrderDetails, { ...placed, ...body, selectedToken });
      },
      ({ _isCancel, result }: OrderRefusal) => _isCancel || errorState(result),
    );
  });
  useEffect(() => sendRequest(), []);
  return state;
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 15, padding: 30 },
});
