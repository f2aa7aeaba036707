import { Button } from '@/components/buttons/Button';
import { ModalPanel } from '@/components/modal/ModalPanel';
import { Text } from '@/components/text/StyledText';
import { useModal } from '@/core/modalStack/contexts';
import type { ModalSettings } from '@/core/modalStack/types';
import { ModalButtons } from '@/modules/modals/ModalButtons';

/** Asks the patient to confirm the use of a gift card, because any value above the amount of the bill is lost. */
function GCExceedWarningModal() {
  const { options, close } = useModal();
  const handleConfirm = () => {
    options.onGCApproved?.();
    close();
  };
  const handleCancel = () => {
    options.onGCCancelled?.();
    close();
  };
  return (
    <ModalPanel>
      <Text role="heading" xClass={['Title1', 'mb10']}>
        Please Confirm
      </Text>
      <Text xClass="Paragraph1">
        Your gift card can only be used for one transaction. Any excess value won't be retained. Are you sure you’d like
        to use it for this bill?
      </Text>
      <ModalButtons>
        <Button xClass="btn004Unselected" title="Use For This Bill" onPress={handleConfirm} />
        <Button xClass="btn004Blue" title="Use Later" onPress={handleCancel} />
      </ModalButtons>
    </ModalPanel>
  );
}

export const gcExceedWarningModal: ModalSettings<{ code?: string }> = {
  name: 'Modal__WalletGCExceedWarning',
  component: GCExceedWarningModal,
  getId: ({ params }) => params?.code,
  options: { disableBackgroundExit: true },
};
