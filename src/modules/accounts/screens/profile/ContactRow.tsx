import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { FormField } from '@/modules/forms/FormField';

import type { AccountDetails } from '../../types';
import type { Section } from './constants';
import { fillIn } from './sections';

type Props = { section: Section; details: AccountDetails; onEdit: (section: Section) => void };

/** A way to reach the account's owner, with the button that changes it. */
export function ContactRow({ section, details, onEdit }: Props) {
  return fillIn(section, details).map((item) => {
    const verb = item.value ? 'Change' : 'Add';
    return (
      <View key={item.id} style={styles.row}>
        <FormField item={item} previewMode fieldStyle={styles.value} />
        <Button
          xClass="btn003Secondary"
          title={verb}
          aria-label={`${verb} ${item.label}`}
          onPress={() => onEdit(section)}
        />
      </View>
    );
  });
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  value: { flex: 1 },
});
