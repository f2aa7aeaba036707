import FilePlus from '@tabler/icons/outline/file-plus.svg';
import Paperclip from '@tabler/icons/outline/paperclip.svg';
import { StyleSheet, View } from 'react-native';

import { ListSelection, type ListSelectionProps } from '@/components/inputs/ListSelection';
import { Theme } from '@/components/theme/Theme';
import type { MediaPayload } from '@/modules/selectors/types';
import { Language } from '@/texts/Language';

type Props = Pick<ListSelectionProps, 'valid' | 'optional' | 'errorAriaProps'> & {
  files: readonly MediaPayload[];
  multiple?: boolean;
  titleOnItem?: string;
  placeholder?: string;
  disabled?: boolean;
  onPressFile: (index: number) => void;
  onPressAdd: () => void;
  onRemove: (index: number) => void;
};

const iconProps = { width: 30, height: 30, color: Theme.Colors.brand.gray900, strokeWidth: 1.2 };

export function AttachedFiles(props: Props) {
  const { files, multiple, titleOnItem, placeholder, disabled, onPressFile, onPressAdd, onRemove, ...addRowProps } =
    props;
  const hasFiles = files.length > 0;
  const canAddFile = multiple || !hasFiles;
  return (
    <View style={styles.rows}>
      {files.map((file, index) => (
        <ListSelection
          // biome-ignore lint/suspicious/noArrayIndexKey: a file may have no id, or be attached twice
          key={index}
          value={file}
          icon={<Paperclip {...iconProps} />}
          title={titleOnItem || 'Item Attached'}
          onPress={disabled ? undefined : () => onPressFile(index)}
          actionTitle={Language.get('txt185')}
          actionOnPress={disabled ? undefined : () => onRemove(index)}
        />
      ))}
      {canAddFile && (
        <ListSelection
          {...addRowProps}
          optional={addRowProps.optional || hasFiles}
          icon={hasFiles ? <FilePlus {...iconProps} /> : <Paperclip {...iconProps} />}
          placeHolder={hasFiles ? Language.get('txt356') : placeholder || 'Add an item'}
          onPress={disabled ? undefined : () => onPressAdd()}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ rows: { gap: 10 } });
