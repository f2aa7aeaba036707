/*
 * Shows the note to the pharmacist for one prescription, or a link for adding one. Both the link
 * and the note's box open the same edit modal, which receives the current text, the section's
 * index and the prescription's ID. Removal doesn't go through that modal: the trash button updates
 * the prescription's `remarks` directly and reports the outcome.
 */
import { useNavigation } from '@react-navigation/native';
import Trash from '@tabler/icons/outline/trash.svg';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { showError, showSuccess } from '@/core/snackbar/showMessage';
import { BasketService } from '@/modules/orders/basket/service';

import { ModalNames } from '../../routeNames';

const { gray10, gray600 } = Theme.Colors.brand;

type Props = { instructions?: string; sectionIndex: number; prescriptionID: string };

export function Note__OrderInstructions({ instructions, sectionIndex, prescriptionID }: Props) {
  const navigation = useNavigation();
  const openEditModal = () =>
    navigation.navigate(ModalNames.OrderInstructions, { instructions, sectionIndex, prescriptionID });
  // Both handlers belong to the same `then`, so a failed update becomes an error message instead
  // of a rejection. `isRemoving` swaps the trash icon for a spinner of the same size, which keeps
  // the layout still.
  const [removeInstructions, isRemoving] = useAsyncAction(() =>
    BasketService.updatePrescription(prescriptionID, { remarks: '' }).then(
      () => showSuccess('Order instructions successfully removed!'),
      () => showError('Failed to remove order instructions'),
    ),
  );

  // Without text there is nothing to remove, so only the link is shown.
  if (!instructions) {
    return (
      <Touchable onPress={openEditModal} hitSlop={12} style={styles.container}>
        <Text xClass={['Hyperlink3', 'dodgerblue']}>Add order instructions to pharmacist</Text>
      </Touchable>
    );
  }
  return (
    <View style={styles.container}>
      <Touchable onPress={openEditModal} style={styles.box}>
        <Text xClass="Body5" style={styles.heading}>
          Order Instructions to Pharmacist:
        </Text>
        <Text xClass="Paragraph2">{instructions}</Text>
      </Touchable>
      <Touchable
        aria-label="Remove order instructions"
        onPress={() => removeInstructions()}
        style={styles.removeButton}
      >
        {isRemoving ? (
          <ActivityIndicator showLogo={false} size={18} />
        ) : (
          <Trash width={18} height={18} color={gray600} strokeWidth={1.5} />
        )}
      </Touchable>
    </View>
  );
}

/**
 * The remove button lies over the box's top right corner. It covers 12 to 30 from the right edge,
 * and the heading ends at 12 padding + 24 margin = 36, so 6 remain between them. Change these
 * numbers together.
 */
const styles = StyleSheet.create({
  container: { marginHorizontal: 20 },
  box: { gap: 6, padding: 12, borderRadius: 10, backgroundColor: gray10 },
  heading: { marginRight: 24 },
  removeButton: { position: 'absolute', top: 11, right: 12, width: 18, height: 18 },
});
