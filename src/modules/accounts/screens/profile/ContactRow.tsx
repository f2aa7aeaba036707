import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { FormField } from '@/modules/forms/FormField';

import type { AccountDetails } from '../../types';
import { type ContactSection, createContactItem } from './sections';

type Props = { section: ContactSection; details: AccountDetails; onEdit: (section: ContactSection) => void };

/** Shows the account's mobile number or email address, with a button to change it. */
export function ContactRow({ section, details, onEdit }: Props) {
  const item = createContactItem(section, details);
  const buttonTitle = item.value ? 'Change' : 'Add';
  return (
    <View style={styles.row}>
      <FormField item={item} previewMode fieldStyle={styles.value} />
      <Button
        xClass="btn003Secondary"
        title={buttonTitle}
        aria-label={`${buttonTitle} ${item.label}`}
        onPress={() => onEdit(section)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  value: { flex: 1 },
});
