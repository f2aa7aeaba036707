import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';

import { DoctorHeader } from '../DoctorHeader';
import { useTourStep } from './useTourStep';

/** The second step of the tour: a tooltip above the card "Contact My Doctor". */
export function NeedHelp({ onClose }: { onClose: () => void }) {
  const { doctor, logStepEvent } = useTourStep({ stepName: 'contact', pageId: 'contact_page' });

  function closeTooltip() {
    logStepEvent('okay');
    onClose();
  }

  return (
    <View style={styles.tooltip}>
      <ModalPanel>
        <View style={styles.content}>
          {doctor && <DoctorHeader doctor={doctor} />}
          <Text xClass="Paragraph1">Message me here if you have any questions or concerns.</Text>
          <Button xClass={['btn004Blue', 'bookbutton']} title="Okay" onPress={closeTooltip} />
        </View>
      </ModalPanel>
      <Svg aria-hidden width={24} height={12} viewBox="0 0 24 12" style={styles.arrow}>
        <Path d="M0 0h24L12 12z" fill="white" />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  tooltip: { alignItems: 'center' },
  content: { gap: 14 },
  arrow: { marginTop: -1 },
});
