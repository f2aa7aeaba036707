import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { FormField } from '@/modules/forms/FormField';

import type { AccountDetails } from '../../types';
import { type ContactSection, createContactItem } from './sections';

type Props = { section: ContactSection; details: AccountDetails; onEdit: (section: ContactSection) => void };

/** Shows the account's mobile number or email address, with a button to change it. */
export function ContactRow({ section, details, onEdit }: Props) {
  const contactItem = createContactItem(section, details);
  const buttonTitle = contactItem.value ? 'Change' : 'Add';
  return (
    <View style={styles.row}>
      <FormField item={contactItem} previewMode fieldStyle={styles.value} />
      <Button
        xClass="btn003Secondary"
        title={buttonTitle}
        aria-label={`${buttonTitle} ${contactItem.label}`}
        onPress={() => onEdit(section)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  value: { flex: 1 },
});
