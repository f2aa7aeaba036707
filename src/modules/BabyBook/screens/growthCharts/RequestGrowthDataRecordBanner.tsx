import Stethoscope from 'fluentui-emoji/icons/flat/stethoscope.svg';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';

import { CloseButton } from '../../components/CloseButton';
import { useLastDataRequest } from '../../requests/useLastDataRequest';

type Props = { token: string; hasOnlyParentMeasurements: boolean };

/** Suggests asking the doctor for measurements. After a request, the banner stays hidden for a week. */
export function RequestGrowthDataRecordBanner({ token, hasOnlyParentMeasurements }: Props) {
  const [isDismissed, setDismissed] = useState(false);
  const { requestWithinLastWeek, requestData } = useLastDataRequest(token, 'vital');
  const isBannerVisible = hasOnlyParentMeasurements && !isDismissed && !requestWithinLastWeek;
  if (!isBannerVisible) return null;

  return (
    <View style={styles.banner}>
      <Stethoscope aria-hidden width={36} height={36} />
      <View style={styles.texts}>
        <Text xClass="Paragraph2" style={styles.text}>
          Home measurements recorded. Nudge your doctor to add the latest growth data here.
        </Text>
        <Text role="link" xClass={['Hyperlink6', 'dodgerblue']} onPress={() => requestData()}>
          Request Records From Doctor
        </Text>
      </View>
      <CloseButton size={25} onPress={() => setDismissed(true)} />
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { flexDirection: 'row', gap: 12, padding: 14, backgroundColor: '#DDEEFC' },
  texts: { flex: 1, gap: 6 },
  text: { color: '#003D67' },
});
