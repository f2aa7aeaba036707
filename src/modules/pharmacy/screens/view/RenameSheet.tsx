import { type ReactNode, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { BottomButton, baseStyle } from '@/components/bottom/BottomButton';
import { TextField } from '@/components/inputs/TextField';
import { Text } from '@/components/text/StyledText';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useKeyboardShown } from '@/core/hooks/useKeyboardShown';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { onKeyboardChange } from '@/platform/input/keyboard';

import { HANDLE_HEIGHT, PullSheet } from '../../components/PullSheet';
import type { PrescriptionActions } from '../../prescriptions/usePrescriptionActions';

export const Stops = { closed: 0, lower: 1, upper: 2 };

const longestName = 30;

type Props = { prescription: PrescriptionActions; stop: number; onMove: (stop: number) => void; above: ReactNode };

export function RenameSheet({ prescription, stop, onMove, above }: Props) {
  const { height } = useWindowDimensions();
  const isTyping = useKeyboardShown();
  const [room, setRoom] = useState(height);
  const [formHeight, setFormHeight] = useState(0);
  const isOpen = stop !== Stops.closed;
  const close = () => onMove(Stops.closed);

  useBackKey(close, isOpen);
  useEffect(
    () => (isOpen ? onKeyboardChange((shown) => onMove(shown ? Stops.upper : Stops.lower)) : undefined),
    [isOpen, onMove],
  );

  const lower = HANDLE_HEIGHT + formHeight + baseStyle.minHeight;
  const stops = [0, lower, Math.max(lower, 0.6 * height)].map((wanted) => Math.min(wanted, room));

  return (
    <View style={styles.room} onLayout={({ nativeEvent: { layout } }) => layout.height > 0 && setRoom(layout.height)}>
      <PullSheet
        stops={stops}
        index={stop}
        onChange={(next) => onMove(isTyping ? Math.max(next, Stops.lower) : next)}
        above={above}
      >
        {isOpen && <PrescriptionRenameForm {...prescription} onHeight={setFormHeight} onSaved={close} />}
      </PullSheet>
    </View>
  );
}

type FormProps = PrescriptionActions & { onHeight: (height: number) => void; onSaved: () => void };

function PrescriptionRenameForm({ details, update, isLoading, onHeight, onSaved }: FormProps) {
  const saved = details?.prescriptionname ?? '';
  const [name, setName] = useState(saved);
  useEffect(() => setName(saved), [saved]);

  return (
    <>
      <ScrollView contentContainerStyle={styles.form} onContentSizeChange={(_, height) => onHeight(height)}>
        <Text role="heading" xClass="Title1">
          Give the prescription a file name
        </Text>
        <Text xClass={['Body3', 'gray400']}>By naming your file, you can easily find and manage it later.</Text>
        <TextField
          aria-label="File name"
          placeholder={saved || "Juan's Prescription"}
          autoFocus
          optional
          value={name}
          onChangeText={(text) => text.length <= longestName && setName(text)}
          tail={<Text xClass={['Label1', 'gray400']}>{`${name.length}/${longestName}`}</Text>}
        />
      </ScrollView>
      <SnackbarConsumer position="top" />
      <BottomButton
        onlyPrimary
        primaryTitle="Save"
        primaryDisabled={name === saved}
        isPrimaryLoading={isLoading}
        onPressPrimary={() => update({ payload: { prescriptionname: name }, thenCallback: onSaved })}
      />
    </>
  );
}

const styles = StyleSheet.create({
  room: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  form: { gap: 10, paddingHorizontal: 20, paddingBottom: 20 },
});
