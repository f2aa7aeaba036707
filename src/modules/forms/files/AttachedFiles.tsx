import FilePlus from '@tabler/icons/outline/file-plus.svg';
import Paperclip from '@tabler/icons/outline/paperclip.svg';
import { StyleSheet, View } from 'react-native';

import { ListSelection, type ListSelectionProps } from '@/components/inputs/ListSelection';
import { Theme } from '@/components/theme/Theme';
import type { MediaPayload } from '@/modules/selectors/types';
import { Language } from '@/texts/Language';

type Props = Pick<ListSelectionProps, 'valid' | 'optional' | 'errorTie'> & {
  files: readonly MediaPayload[];
  multiple?: boolean;
  titleOnItem?: string;
  placeholder?: string;
  disabled?: boolean;
  /** With the place of the file to replace; without one to add a file. */
  onPress: (place?: number) => void;
  onRemove: (place: number) => void;
};

const drawing = { width: 30, height: 30, color: Theme.Colors.brand.gray900, strokeWidth: 1.2 };

/** A row for each attached file, and one to add a file while there is room for it. */
export function AttachedFiles(props: Props) {
  const { files, multiple, titleOnItem, placeholder, disabled, onPress, onRemove, ...look } = props;
  return (
    <View style={styles.rows}>
      {files.map((file, place) => (
        <ListSelection
          // biome-ignore lint/suspicious/noArrayIndexKey: a file may have no id, or be attached twice
          key={place}
          value={file}
          icon={<Paperclip {...drawing} />}
          title={titleOnItem || 'Item Attached'}
          onPress={disabled ? undefined : () => onPress(place)}
          actionTitle={Language.get('txt185')}
          actionOnPress={disabled ? undefined : () => onRemove(place)}
        />
      ))}
      {(multiple || !files.length) && (
        <ListSelection
          {...look}
          optional={look.optional || files.length > 0}
          icon={files.length ? <FilePlus {...drawing} /> : <Paperclip {...drawing} />}
          placeHolder={files.length ? Language.get('txt356') : placeholder || 'Add an item'}
          onPress={disabled ? undefined : () => onPress()}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ rows: { gap: 10 } });
