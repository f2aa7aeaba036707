import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { FormField } from '@/modules/forms/FormField';

import type { AccountDetails } from '../../types';
import { type Contact, contactItem } from './sections';

type Props = { contact: Contact; details: AccountDetails; onEdit: (contact: Contact) => void };

/** A way to reach the account's owner, with the button that changes it. */
export function ContactRow({ contact, details, onEdit }: Props) {
  const item = contactItem(contact, details);
  const verb = item.value ? 'Change' : 'Add';
  return (
    <View style={styles.row}>
      <FormField item={item} previewMode fieldStyle={styles.value} />
      <Button
        xClass="btn003Secondary"
        title={verb}
        aria-label={`${verb} ${item.label}`}
        onPress={() => onEdit(contact)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  value: { flex: 1 },
});
