import { type ReactNode, useEffect, useState } from 'react';
import { type LayoutChangeEvent, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { BottomButton, baseStyle } from '@/components/bottom/BottomButton';
import { TextField } from '@/components/inputs/TextField';
import { Text } from '@/components/text/StyledText';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useKeyboardShown } from '@/core/hooks/useKeyboardShown';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { onKeyboardChange } from '@/platform/input/keyboard';

import { HANDLE_HEIGHT, PullSheet } from '../../components/PullSheet';
import type { PrescriptionActions } from '../../prescriptions/usePrescriptionActions';

/** The positions of the sheet, as indexes in `sheetHeights`. */
export const SheetPositions = { closed: 0, collapsed: 1, expanded: 2 };

const maxNameLength = 30;

type Props = {
  prescriptionActions: PrescriptionActions;
  position: number;
  onPositionChange: (position: number) => void;
  contentAbove: ReactNode;
};

export function RenameSheet({ prescriptionActions, position, onPositionChange, contentAbove }: Props) {
  const { height: windowHeight } = useWindowDimensions();
  const isKeyboardShown = useKeyboardShown();
  const [containerHeight, setContainerHeight] = useState(windowHeight);
  const [formHeight, setFormHeight] = useState(0);
  const isSheetOpen = position !== SheetPositions.closed;
  const closeSheet = () => onPositionChange(SheetPositions.closed);

  useBackKey(closeSheet, isSheetOpen);
  useEffect(() => {
    if (!isSheetOpen) return undefined;
    return onKeyboardChange((isShown) =>
      onPositionChange(isShown ? SheetPositions.expanded : SheetPositions.collapsed),
    );
  }, [isSheetOpen, onPositionChange]);

  const updateContainerHeight = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    // In a browser, a screen reports a height of 0 while another screen covers it.
    if (layout.height > 0) setContainerHeight(layout.height);
  };
  const collapsedHeight = HANDLE_HEIGHT + formHeight + baseStyle.minHeight;
  const expandedHeight = Math.max(collapsedHeight, 0.6 * windowHeight);
  const sheetHeights = [0, collapsedHeight, expandedHeight].map((height) => Math.min(height, containerHeight));
  // While the keyboard is shown, the patient can collapse the sheet, but not close it.
  const lowestPosition = isKeyboardShown ? SheetPositions.collapsed : SheetPositions.closed;

  return (
    <View style={styles.container} onLayout={updateContainerHeight}>
      <PullSheet
        possibleHeights={sheetHeights}
        index={position}
        onChange={(newPosition) => onPositionChange(Math.max(newPosition, lowestPosition))}
        contentAbove={contentAbove}
      >
        {isSheetOpen && (
          <PrescriptionRenameForm {...prescriptionActions} onHeightChange={setFormHeight} onSaved={closeSheet} />
        )}
      </PullSheet>
    </View>
  );
}

type FormProps = PrescriptionActions & { onHeightChange: (height: number) => void; onSaved: () => void };

function PrescriptionRenameForm(props: FormProps) {
  const { details: prescription, update, isLoading: isSaving, onHeightChange, onSaved } = props;
  const savedName = prescription?.prescriptionname ?? '';
  const [editedName, setEditedName] = useState(savedName);
  useEffect(() => setEditedName(savedName), [savedName]);

  const changeName = (text: string) => {
    if (text.length <= maxNameLength) setEditedName(text);
  };
  const saveName = () => update({ payload: { prescriptionname: editedName }, thenCallback: onSaved });

  return (
    <>
      <ScrollView contentContainerStyle={styles.form} onContentSizeChange={(_, height) => onHeightChange(height)}>
        <Text role="heading" xClass="Title1">
          Give the prescription a file name
        </Text>
        <Text xClass={['Body3', 'gray400']}>By naming your file, you can easily find and manage it later.</Text>
        <TextField
          aria-label="File name"
          placeholder={savedName || "Juan's Prescription"}
          autoFocus
          optional
          value={editedName}
          onChangeText={changeName}
          tail={<Text xClass={['Label1', 'gray400']}>{`${editedName.length}/${maxNameLength}`}</Text>}
        />
      </ScrollView>
      <SnackbarConsumer position="top" />
      <BottomButton
        onlyPrimary
        primaryTitle="Save"
        primaryDisabled={editedName === savedName}
        isPrimaryLoading={isSaving}
        onPressPrimary={saveName}
      />
    </>
  );
}

const styles = StyleSheet.create({
  container: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  form: { gap: 10, paddingHorizontal: 20, paddingBottom: 20 },
});
