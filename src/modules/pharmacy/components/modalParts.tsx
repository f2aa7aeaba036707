import Cross from '@tabler/icons/outline/x.svg';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, type ButtonProps } from '@/components/buttons/Button';
import type { ButtonClass } from '@/components/buttons/buttonClasses';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { isLeavingPrevented, usePreventLeaving } from '@/core/hooks/usePreventLeaving';

/** Stands in the upper right corner of a modal's panel. */
export const CloseCorner = ({ onPress }: { onPress: () => void }) => (
  <Touchable aria-label="Close" onPress={() => isLeavingPrevented() || onPress()} style={styles.corner}>
    <Cross width={24} height={24} color={Theme.Colors.brand.gray400} strokeWidth={1.6} />
  </Touchable>
);

/** Keeps clear of the corner. */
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

/** Two buttons that share the width of a modal's content. */
export const EvenChoices = ({ children }: { children: ReactNode }) => <View style={styles.choices}>{children}</View>;

const Answer = ({ look, ...button }: ButtonProps & { look: ButtonClass }) => (
  <Button {...button} xClass={[look, 'flex']} style={styles.tight} />
);

type Answers = { onYes: () => void; onNo: () => void; isLoading?: boolean };

/** Keeping is the answer that stands out. Once it is being removed, it is too late for a no. */
export function RemoveChoices({ onYes, onNo, isLoading = false }: Answers) {
  usePreventLeaving(isLoading);
  return (
    <EvenChoices>
      <Answer title="Yes, Remove" look="btn004Unselected" isLoading={isLoading} onPress={onYes} />
      <Answer title="No, Cancel" look="btn004Blue" disabled={isLoading} onPress={onNo} />
    </EvenChoices>
  );
}

export function ConfirmChoices({ yes, onYes, onNo, isLoading = false }: Partial<Answers> & { yes: string }) {
  usePreventLeaving(isLoading);
  return (
    <EvenChoices>
      <Answer title="No, Cancel" look="btn004Unselected" disabled={isLoading} onPress={onNo} />
      <Answer title={yes} look="btn004Blue" isLoading={isLoading} onPress={onYes} />
    </EvenChoices>
  );
}

const styles = StyleSheet.create({
  corner: { position: 'absolute', top: 10, right: 10, zIndex: 1, width: 24, height: 24 },
  title: { marginRight: 16 },
  text: { marginTop: 12 },
  choices: { flexDirection: 'row', gap: 10, marginTop: 20 },
  tight: { paddingHorizontal: 8 },
});
