import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import type { ModalContentProps, ModalSettings } from '@/core/modalStack/types';

function ConfirmationModal({ modal }: ModalContentProps) {
  const { title, subtitle, type, primaryAction } = modal.options;
  const handleContinue = () => {
    modal.close();
    // Without the timeout, the action would start before the modal has closed.
    setTimeout(() => primaryAction?.());
  };
  return (
    <ModalPanel>
      {!!title && (
        <Text role="heading" xClass={['Title1', 'textCenter']}>
          {title}
        </Text>
      )}
      {!!subtitle && <Text xClass={['Body3', 'gray400', 'textCenter']}>{subtitle}</Text>}
      <View style={styles.buttons}>
        <Button xClass="btn004Unselected" title="Cancel" onPress={modal.close} />
        <Button
          xClass={type === 'danger' ? 'btn004Crimson' : 'btn004Blue'}
          title="Continue"
          onlyOnce
          onPress={handleContinue}
        />
      </View>
    </ModalPanel>
  );
}

export const confirmationModal: ModalSettings = { name: 'Generic_ConfirmationModal', component: ConfirmationModal };

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 10, marginTop: 20 },
});
