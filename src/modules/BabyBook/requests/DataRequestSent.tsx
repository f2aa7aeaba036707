import ChartPicture from 'fluentui-emoji/icons/flat/chart-increasing.svg';
import LetterPicture from 'fluentui-emoji/icons/flat/love-letter.svg';
import SyringePicture from 'fluentui-emoji/icons/flat/syringe.svg';
import { StyleSheet, View } from 'react-native';

import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';

import { CloseButton } from '../components/CloseButton';

export const dataRequestSentModal: ModalSettings = { name: 'Modal__DataRequestSent', component: DataRequestSent };

const growthContent = {
  picture: ChartPicture,
  text: 'Added measurements will appear in the chart and growth history.',
};
const vaccineContent = {
  picture: SyringePicture,
  text: 'Doses and upcoming shots will appear here once your doctor enters  them.',
};

function DataRequestSent({ modal }: ModalContentProps) {
  const isVaccineRequest = modal.options.dataType === 'immunization';
  const { picture, text } = isVaccineRequest ? vaccineContent : growthContent;

  function close() {
    modal.options.onModalClose?.();
    modal.close();
  }

  return (
    <ModalPanel>
      <View style={styles.content}>
        <Text role="heading" xClass={['Title1', 'textCenter']}>
          Request Sent!
        </Text>
        <Text xClass={['Paragraph1', 'gray400', 'textCenter']}>{text}</Text>
        <ColorIllustration picture={picture} badge={LetterPicture} size={130} />
      </View>
      <CloseButton onPress={close} style={styles.closeButton} />
    </ModalPanel>
  );
}

const styles = StyleSheet.create({
  content: { alignItems: 'center', gap: 12, paddingTop: 10 },
  closeButton: { position: 'absolute', top: 6, right: 6 },
});
