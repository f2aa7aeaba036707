/*
 * Defines the questionnaire's modal messages and exports each as settings that join a name with a
 * component. The texts are fixed here, while the behaviour comes from the code that opens a modal:
 * the components read callbacks from the `options` of `useModal`. Most of the messages share one
 * layout with one or two buttons; the confirmation after submitting has a picture and a close icon
 * instead.
 */
import CloseIcon from '@tabler/icons/outline/x.svg';
import Envelope from 'fluentui-emoji/icons/flat/love-letter.svg';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { modalContainerBaseContentV3 } from '@/components/modal/modalStyles';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useModal } from '@/core/modalStack/contexts';
import type { ModalSettings } from '@/core/modalStack/types';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';

type MessageProps = { title: string; text: string };

/**
 * A fragment, so that both texts are direct children of the panel and get its gap and centring.
 */
const Message = ({ title, text }: MessageProps) => (
  <>
    <Text role="heading" xClass={['Title1', 'textCenter']}>
      {title}
    </Text>
    <Text xClass={['Body1', 'textCenter']}>{text}</Text>
  </>
);

function HealthUpdateSubmitted() {
  const { options, close } = useModal();
  // Here the callback runs before the modal closes, the opposite order to `closeAndRun` in
  // `Notice`. It is optional, and without it the icon just closes the modal.
  const handleClose = () => {
    options.onModalClose?.();
    close();
  };
  return (
    <View style={[styles.panel, styles.panelWithPicture]}>
      <ColorIllustration picture={Envelope} size={120} />
      <Message title="Form submitted successfully!" text="Thanks for sharing this update with me." />
      <Touchable aria-label="Close" onPress={handleClose} style={styles.closeButton}>
        <CloseIcon width={24} height={24} color={Theme.Colors.brand.gray400} />
      </Touchable>
      <SnackbarConsumer />
    </View>
  );
}

/**
 * Leaving out `secondaryTitle` gives a notice with a single button.
 */
type NoticeProps = MessageProps & { primaryTitle: string; secondaryTitle?: string };

function Notice({ primaryTitle, secondaryTitle, ...messageProps }: NoticeProps) {
  const { options, close } = useModal();
  // These come from the call that opens the modal, so the same notice can lead to different
  // actions in different places.
  const { primaryAction, secondaryAction } = options;
  const hasOneButton = !secondaryTitle;
  // Calls `close` first and the action second, so the action starts when closing has already been
  // requested. Without an action the button only closes the notice, which is enough for a plain
  // "Okay".
  const closeAndRun = (action?: () => void) => {
    close();
    action?.();
  };
  // The primary button is blue only when it stands beside a secondary one and has to stand out.
  // Alone, it takes the unselected look. The secondary button comes first in the row.
  return (
    <View style={styles.panel}>
      <Message {...messageProps} />
      <View style={styles.buttons}>
        {!hasOneButton && (
          <Button
            xClass="btn004Unselected"
            title={secondaryTitle}
            onPress={() => closeAndRun(secondaryAction)}
            style={styles.button}
          />
        )}
        <Button
          xClass={hasOneButton ? 'btn004Unselected' : 'btn004Blue'}
          title={primaryTitle}
          onPress={() => closeAndRun(primaryAction)}
          style={styles.button}
        />
      </View>
    </View>
  );
}

/** The code that opens this modal defines what the buttons do. */
const SubmitEmptyModal = () => (
  <Notice
    title="Are you sure you want to submit?"
    text="It looks like you haven’t answered any questions. Submit anyway?"
    secondaryTitle="Go Back"
    primaryTitle="Yes, Submit"
  />
);

/**
 * Has no secondary title, so it shows one button, which closes the notice and runs `primaryAction`
 * if the opener passed one.
 */
const ChangesSavedAutomatically = () => (
  <Notice
    title="All changes will be saved automatically"
    text="No need to worry — your updates are being saved in real time."
    primaryTitle="Okay"
  />
);

const ChangesMissed = () => (
  <Notice
    title="This form was already submitted"
    text="Your latest changes came too late and were not included. Please tell them to your doctor."
    primaryTitle="Okay"
  />
);

/** The code that opens this modal defines what the buttons do. */
const NotSaved = () => (
  <Notice
    title="Unable to save your answers"
    text="If you leave now, your latest answers will be lost."
    secondaryTitle="Leave"
    primaryTitle="Try again"
  />
);

export const submittedModal: ModalSettings = {
  name: 'Modal_BabyBook_DiscardChanges',
  component: HealthUpdateSubmitted,
};
export const submitEmptyModal: ModalSettings = { name: 'Modal_HealthUpdate_SubmitEmpty', component: SubmitEmptyModal };
export const changesSavedModal: ModalSettings = {
  name: 'Modal_ChangesSavedAutomatically',
  component: ChangesSavedAutomatically,
};
export const changesMissedModal: ModalSettings = { name: 'Modal_HealthUpdate_ChangesMissed', component: ChangesMissed };
export const notSavedModal: ModalSettings = { name: 'Modal_HealthUpdate_NotSaved', component: NotSaved };

/**
 * The shared modal style is spread first, so the panel's own alignment and gap win. As the panel
 * centres its children, the button row needs `alignSelf: 'stretch'` to fill the width; `flex: 1`
 * with `minWidth: 0` then gives two buttons equal halves, even if their titles differ in length.
 */
const styles = StyleSheet.create({
  panel: { ...modalContainerBaseContentV3, alignItems: 'center', gap: 12 },
  panelWithPicture: { paddingTop: 32 },
  closeButton: { position: 'absolute', top: 0, right: 0, padding: 12 },
  buttons: { alignSelf: 'stretch', flexDirection: 'row', gap: 10, marginTop: 8 },
  button: { flex: 1, minWidth: 0 },
});
