import Cross from '@tabler/icons/outline/x.svg';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Choices } from '@/modules/modals/Choices';

/** Stands in the upper right corner of a modal's panel. */
export const CloseCorner = ({ onPress }: { onPress: () => void }) => (
  <Touchable aria-label="Close" onPress={onPress} style={styles.corner}>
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

type Answers = { onYes: () => void; onNo: () => void; isLoading?: boolean };

/** Keeping is the answer that stands out. */
export const RemoveChoices = ({ onYes, onNo, isLoading }: Answers) => (
  <Choices>
    <Button title="Yes, Remove" xClass={['btn004Unselected', 'flexGrow']} isLoading={isLoading} onPress={onYes} />
    <Button title="No, Cancel" xClass={['btn004Blue', 'flexGrow']} onPress={onNo} />
  </Choices>
);

export const ConfirmChoices = ({ yes, onYes, onNo, isLoading }: Partial<Answers> & { yes: string }) => (
  <Choices>
    <Button title="No, Cancel" xClass={['btn004Unselected', 'flexGrow']} onPress={onNo} />
    <Button title={yes} xClass={['btn004Blue', 'flexGrow']} isLoading={isLoading} onPress={onYes} />
  </Choices>
);

const styles = StyleSheet.create({
  corner: { position: 'absolute', top: 10, right: 10, zIndex: 1, width: 24, height: 24 },
  title: { marginRight: 16 },
  text: { marginTop: 12 },
});
