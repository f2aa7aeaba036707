import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { openNotificationSettings } from '@/platform/device/permissions';

export function PushNotificationsEnable() {
  return (
    <ModalWrapper>
      <ModalPanel>
        <Text xClass={['Body1', 'textCenter']} style={{ marginBottom: Theme.Spacing.LARGE }}>
          Push notifications allows us to send you updates of your consultations, calls, and messages from your doctor.
        </Text>
        <Button xClass="warning" title="Enable Notifications" onPress={openNotificationSettings} />
      </ModalPanel>
    </ModalWrapper>
  );
}
