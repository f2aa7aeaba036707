import Cross from '@tabler/icons/outline/x.svg';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, type ButtonProps } from '@/components/buttons/Button';
import type { ButtonClass } from '@/components/buttons/buttonClasses';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { isLeavingPrevented, usePreventLeaving } from '@/core/hooks/usePreventLeaving';

/** The close button of a modal. Ignores presses while the modal is sending data. */
export const CloseButton = ({ onPress }: { onPress: () => void }) => (
  <Touchable
    aria-label="Close"
    onPress={() => {
      if (!isLeavingPrevented()) onPress();
    }}
    style={styles.corner}
  >
    <Cross width={24} height={24} color={Theme.Colors.brand.gray400} strokeWidth={1.6} />
  </Touchable>
);

export const ModalTitle = ({ children }: { children: ReactNode }) => (
  <Text role="heading" xClass="Title1" style={styles.title}>
    {children}
  </Text>
);

export const ModalText = ({ children }: { children: ReactNode }) => (
  <Text xClass={['Paragraph1', 'gray400']} style={styles.text}>
    {children}
  </Text>
);

/** A row for two buttons. Give both buttons the class "flex", so that they have the same width. */
export const ButtonRow = ({ children }: { children: ReactNode }) => <View style={styles.buttonRow}>{children}</View>;

type ChoiceButtonProps = ButtonProps & { buttonClass: ButtonClass };

const ChoiceButton = ({ buttonClass, ...buttonProps }: ChoiceButtonProps) => (
  <Button {...buttonProps} xClass={[buttonClass, 'flex']} style={styles.choiceButton} />
);

type ChoicesProps = { onYes: () => void; onNo: () => void; isLoading?: boolean };

/** The buttons of a modal that asks whether to remove something. */
export function RemoveChoices({ onYes, onNo, isLoading = false }: ChoicesProps) {
  usePreventLeaving(isLoading);
  return (
    <ButtonRow>
      <ChoiceButton title="Yes, Remove" buttonClass="btn004Unselected" isLoading={isLoading} onPress={onYes} />
      <ChoiceButton title="No, Cancel" buttonClass="btn004Blue" disabled={isLoading} onPress={onNo} />
    </ButtonRow>
  );
}

type ConfirmChoicesProps = Partial<ChoicesProps> & { confirmTitle: string };

/** The buttons of a modal that asks for a confirmation. For a removal, use `RemoveChoices`. */
export function ConfirmChoices({ confirmTitle, onYes, onNo, isLoading = false }: ConfirmChoicesProps) {
  usePreventLeaving(isLoading);
  return (
    <ButtonRow>
      <ChoiceButton title="No, Cancel" buttonClass="btn004Unselected" disabled={isLoading} onPress={onNo} />
      <ChoiceButton title={confirmTitle} buttonClass="btn004Blue" isLoading={isLoading} onPress={onYes} />
    </ButtonRow>
  );
}

const styles = StyleSheet.create({
  corner: { position: 'absolute', top: 10, right: 10, zIndex: 1, width: 24, height: 24 },
  // Leaves space for the close button.
  title: { marginRight: 16 },
  text: { marginTop: 12 },
  buttonRow: { flexDirection: 'row', gap: 10, marginTop: 20 },
  choiceButton: { paddingHorizontal: 8 },
});
