import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { LineIcon } from '@/components/widgets/LineIcon';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { FormField } from '@/modules/forms/FormField';

import { AccountDeleteButton } from './AccountDeleteButton';
import { AlwaysShowModal } from './AlwaysShowModal';
import { ContactRow } from './ContactRow';
import { fillIn, type Section } from './sections';
import { useFreshDetails } from './useFreshDetails';

type Props = { onEdit: (section: Section) => void; onLogOut: () => void };

const pencil = 'M4 20l1-4.5L16.5 4a1.8 1.8 0 0 1 2.5 0l1 1a1.8 1.8 0 0 1 0 2.5L8.5 19zM14.5 6l3.5 3.5';
const door = 'M14 4H5v16h9M10 12h10.5M17 8.5l3.5 3.5-3.5 3.5';

/** What is known of the account, to be read. */
export function ProfilePage({ onEdit, onLogOut }: Props) {
  const details = useFreshDetails();
  return (
    <PlainScreen title="Edit Profile">
      <View style={styles.page}>
        <View style={styles.heading}>
          <Text role="heading" xClass="Title3">
            Profile Details
          </Text>
          <Touchable aria-label="Edit Profile Details" onPress={() => onEdit('DETAILS')} style={styles.icon}>
            <LineIcon path={pencil} fill={Theme.Colors.brand.primary} />
          </Touchable>
        </View>
        {fillIn('DETAILS', details).map((item) => (
          <FormField key={item.id} item={item} previewMode />
        ))}
        <ContactRow section="MOBILE_NUMBER" details={details} onEdit={onEdit} />
        <ContactRow section="EMAIL" details={details} onEdit={onEdit} />
        <View style={styles.part}>
          <AccountDeleteButton />
          <AlwaysShowModal />
        </View>
        <Touchable onPress={onLogOut} style={[styles.part, styles.row]}>
          <View style={styles.icon}>
            <LineIcon path={door} />
          </View>
          <Text xClass="Body1">Logout</Text>
        </Touchable>
      </View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  page: { gap: Theme.Spacing.MEDIUM, padding: Theme.Spacing.LARGE, paddingTop: Theme.Spacing.MEDIUM },
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  icon: { width: 24, height: 24 },
  part: { paddingTop: Theme.Spacing.BASE },
  row: { flexDirection: 'row', alignItems: 'center', gap: Theme.Spacing.MEDIUM },
});
