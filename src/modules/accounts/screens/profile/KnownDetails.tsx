import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { LineIcon } from '@/components/icons/LineIcon';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { FormField } from '@/modules/forms/FormField';

import { ContactRow } from './ContactRow';
import type { Section } from './constants';
import { detailItems } from './sections';
import type { FreshDetails } from './useFreshDetails';

export type KnownDetailsProps = FreshDetails & { onEdit: (section: Section) => void };

const pencil = 'M4 20l1-4.5L16.5 4a1.8 1.8 0 0 1 2.5 0l1 1a1.8 1.8 0 0 1 0 2.5L8.5 19zM14.5 6l3.5 3.5';

/** Whose account it is and how to reach them, each section with the way to change it. */
export function KnownDetails({ details, isKnown, onEdit, ...reading }: KnownDetailsProps) {
  if (!isKnown) return <LoadingOrError contentName="Your details" {...reading} />;
  return (
    <>
      <View style={styles.heading}>
        <Text role="heading" xClass="Title3">
          Profile Details
        </Text>
        <Touchable aria-label="Edit Profile Details" onPress={() => onEdit('DETAILS')} style={styles.pencil}>
          <LineIcon path={pencil} fill={Theme.Colors.brand.primary} />
        </Touchable>
      </View>
      {detailItems(details).map((item) => !!item.value && <FormField key={item.id} item={item} previewMode />)}
      <ContactRow contact="MOBILE_NUMBER" details={details} onEdit={onEdit} />
      <ContactRow contact="EMAIL" details={details} onEdit={onEdit} />
    </>
  );
}

const styles = StyleSheet.create({
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  pencil: { width: 24, height: 24 },
});
