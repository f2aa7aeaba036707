/*
 * Renders the profile's details: a loading or error note until they are there, then the person
 * fields and a row each for the mobile number and the email. It keeps no state of its own and
 * hands edits to the caller through `onEdit`, which receives the section to change. The query's
 * remaining props go only to the loading note, so a failed refetch changes nothing here once the
 * details are loaded.
 */
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { LineIcon } from '@/components/icons/LineIcon';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { FormField } from '@/modules/forms/FormField';

import { ContactRow } from './ContactRow';
import type { ProfileSection } from './constants';
import { createPersonItems } from './sections';
import type { AccountDetailsQuery } from './useAccountDetails';

export type ProfileDetailsProps = AccountDetailsQuery & { onEdit: (section: ProfileSection) => void };

const pencilPath = 'M4 20l1-4.5L16.5 4a1.8 1.8 0 0 1 2.5 0l1 1a1.8 1.8 0 0 1 0 2.5L8.5 19zM14.5 6l3.5 3.5';

/** Shows the name and contact details of the account's owner, with buttons to change them. */
export function ProfileDetails({ details, isLoaded, onEdit, ...loadingProps }: ProfileDetailsProps) {
  if (!isLoaded) return <LoadingOrError contentName="Your details" {...loadingProps} />;
  // Leaves out fields without a value, so no empty row appears. For example, a patient with a
  // first name, last name and birth date but no middle name gets three rows.
  const filledItems = createPersonItems(details).filter((item) => item.value);
  return (
    <>
      <View style={styles.heading}>
        <Text role="heading" xClass="Title3">
          Profile Details
        </Text>
        <Touchable aria-label="Edit Profile Details" onPress={() => onEdit('DETAILS')} style={styles.pencil}>
          <LineIcon path={pencilPath} fill={Theme.Colors.brand.primary} />
        </Touchable>
      </View>
      {filledItems.map((item) => (
        <FormField key={item.id} item={item} previewMode />
      ))}
      <ContactRow contactField="MOBILE_NUMBER" details={details} onEdit={onEdit} />
      <ContactRow contactField="EMAIL" details={details} onEdit={onEdit} />
    </>
  );
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  pencil: { width: 24, height: 24 },
});
