import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { TextInput } from '@/components/inputs/TextInput';
import { undoSystemFontScale } from '@/components/inputs/undoSystemFontScale';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { useTimer } from '@/core/hooks/useTimer';
import type { ScreenProps } from '@/core/navigation/Route';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { PlainScreen } from '@/core/screen/PlainScreen';
import type { TokenObject } from '@/core/tokenObject';
import { submitDiagnosticOrderReport } from '@/modules/orders/reportService';
import type { OrderScreenNames } from '@/modules/orders/routeNames';
import { showAlert } from '@/platform/device/alert';

/** How long the button shows that sending has failed. */
const errorDurationMs = 3000;

/** A form with which the patient reports a problem with a laboratory order. */
export function Screen__OrderReport({ route: { params } }: ScreenProps<typeof OrderScreenNames.OrderReport>) {
  const { orderid, tokenObject } = params ?? {};
  return (
    <PlainScreen headType="back" title="Report Issue">
      <View style={styles.content}>
        {orderid && tokenObject ? (
          <ReportForm orderid={orderid} tokenObject={tokenObject} />
        ) : (
          <Text xClass="error">Please try again later.</Text>
        )}
      </View>
    </PlainScreen>
  );
}

const fieldLabel = 'Kindly share details about your experience:';

function ReportForm({ orderid, tokenObject }: { orderid: string; tokenObject: TokenObject }) {
  const screenActions = useScreenActions();
  const isMounted = useIsMounted();
  const errorTimer = useTimer();
  const [remarks, setRemarks] = useState('');
  const [hasFailed, setHasFailed] = useState(false);

  const [sendReport, isSending] = useAsyncAction(async () => {
    errorTimer.stop();
    setHasFailed(false);
    try {
      await submitDiagnosticOrderReport(tokenObject, { orderid, remarks });
    } catch {
      setHasFailed(true);
      return errorTimer.start(errorDurationMs, () => setHasFailed(false));
    }
    if (!isMounted()) return;
    showAlert('', 'Your report has been sent. Thank you!');
    screenActions.close();
  });
  usePreventLeaving(isSending);

  const isDisabled = isSending || !remarks.trim();
  const defaultClass = isDisabled ? 'disabled' : undefined;
  return (
    <>
      <Text>We're sorry to hear you had an issue with your booking.</Text>
      <Text>{fieldLabel}</Text>
      <TextInput
        autoFocus
        multiline
        aria-label={fieldLabel}
        scrollEnabled={false}
        textAlignVertical="top"
        value={remarks}
        onChangeText={setRemarks}
        style={styles.field}
        textStyle={{ minHeight: 200, fontSize: undoSystemFontScale(16), fontWeight: '400' }}
      />
      <Button
        xClass={hasFailed ? 'error' : defaultClass}
        title={hasFailed ? 'Please try again' : 'Continue'}
        disabled={isDisabled}
        isLoading={isSending}
        onPress={sendReport}
      />
    </>
  );
}

const styles = StyleSheet.create({
  content: { gap: 15, padding: 20 },
  field: { minHeight: 200, borderRadius: 10, backgroundColor: Theme.Colors.brand.default },
});
