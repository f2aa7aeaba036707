import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { TextInput } from '@/components/inputs/TextInput';
import { unscaledFontSize } from '@/components/inputs/unscaledFontSize';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { useTimer } from '@/core/hooks/useTimer';
import type { ScreenProps } from '@/core/navigation/Route';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { PlainScreen } from '@/core/screen/PlainScreen';
import type { TokenObject } from '@/core/tokenObject';
import { submitDiagnosticOrderReport } from '@/modules/orders/reportService';
import type { OrderScreenNames } from '@/modules/orders/routeNames';
import { showAlert } from '@/platform/device/alert';

export function Screen__OrderReport({ route: { params } }: ScreenProps<typeof OrderScreenNames.OrderReport>) {
  const { orderid, tokenObject } = params ?? {};
  return (
    <PlainScreen headType="back" title="Report Issue">
      <View style={styles.content}>
        {orderid && tokenObject ? (
          <Report orderid={orderid} tokenObject={tokenObject} />
        ) : (
          <Text xClass="error">Please try again later.</Text>
        )}
      </View>
    </PlainScreen>
  );
}

const question = 'Kindly share details about your experience:';

function Report({ orderid, tokenObject }: { orderid: string; tokenObject: TokenObject }) {
  const ownScreen = useOwnScreen();
  const isMounted = useIsMounted();
  const timer = useTimer();
  const [remarks, setReason] = useState('');
  const [isError, setIsError] = useState(false);

  const [sendRequest, sending] = useAsyncAction(async () => {
    timer.stop();
    setIsError(false);
    try {
      await submitDiagnosticOrderReport(tokenObject, { orderid, remarks });
    } catch {
      setIsError(true);
      return timer.start(3000, () => setIsError(false));
    }
    if (!isMounted()) return;
    showAlert('', 'Your report has been sent. Thank you!');
    ownScreen.close();
  });
  usePreventLeaving(sending);

  const isDisabled = sending || !remarks.trim();
  return (
    <>
      <Text>We're sorry to hear you had an issue with your booking.</Text>
      <Text>{question}</Text>
      <TextInput
        autoFocus
        multiline
        aria-label={question}
        scrollEnabled={false}
        textAlignVertical="top"
        value={remarks}
        onChangeText={setReason}
        style={styles.field}
        textStyle={{ minHeight: 200, fontSize: unscaledFontSize(16), fontWeight: '400' }}
      />
      <Button
        xClass={isError ? 'error' : isDisabled ? 'disabled' : undefined}
        title={isError ? 'Please try again' : 'Continue'}
        disabled={isDisabled}
        isLoading={sending}
        onPress={sendRequest}
      />
    </>
  );
}

const styles = StyleSheet.create({
  content: { gap: 15, padding: 20 },
  field: { minHeight: 200, borderRadius: 10, backgroundColor: Theme.Colors.brand.default },
});
