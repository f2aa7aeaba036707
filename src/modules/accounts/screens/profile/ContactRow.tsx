import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { FormField } from '@/modules/forms/FormField';

import type { AccountDetails } from '../../types';
import { type ContactField, createContactItem } from './sections';

type Props = { contactField: ContactField; details: AccountDetails; onEdit: (contactField: ContactField) => void };

/** Shows the account's mobile number or email address, with a button to change it. */
export function ContactRow({ contactField, details, onEdit }: Props) {
  const contactItem = createContactItem(contactField, details);
  const buttonTitle = contactItem.value ? 'Change' : 'Add';
  return (
    <View style={styles.row}>
      <FormField item={contactItem} previewMode fieldStyle={styles.value} />
      <Button
        xClass="btn003Secondary"
        title={buttonTitle}
        aria-label={`${buttonTitle} ${contactItem.label}`}
        onPress={() => onEdit(contactField)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  value: { flex: 1 },
});
