import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { BusyScreen } from '@/components/busy/BusyScreen';
import { Theme } from '@/components/theme/Theme';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { useBackKey } from '@/core/hooks/useBackKey';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { FormComponent } from '@/modules/forms/FormComponent';

import { FORM_TARGETS, type Section } from './constants';
import type { Contact } from './sections';
import { type Change, useContactChange, useDetailsChange } from './useChange';

type Props = { onClose: () => void };

/** The form in which one section of the account is changed. */
export const EditedSection = ({ section, onClose }: Props & { section: Section }) =>
  section === FORM_TARGETS.DETAILS ? (
    <EditedDetails onClose={onClose} />
  ) : (
    <EditedContact contact={section} onClose={onClose} />
  );

const EditedDetails = ({ onClose }: Props) => <Form {...useDetailsChange(onClose)} onClose={onClose} />;

const EditedContact = ({ contact, onClose }: Props & { contact: Contact }) => (
  <Form {...useContactChange(contact, onClose)} onClose={onClose} />
);

function Form({ form, problem, save, isSaving, onClose }: Change & Props) {
  // Whoever left during the save would not hear that it failed.
  useBackKey(() => void (isSaving || onClose()));

  if (isSaving) return <BusyScreen>Updating Information</BusyScreen>;
  return (
    <PlainScreen
      ready
      title="Edit Profile"
      headType="close"
      onPress={onClose}
      lastComponentFloating={false}
      lastComponent={<BottomButton onlyPrimary primaryTitle="Save Changes" onPressPrimary={save} />}
    >
      <View style={styles.content}>
        {problem && <ProblemNote {...problem} />}
        <FormComponent {...form.props} gap={Theme.Spacing.MEDIUM} />
      </View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  content: { gap: Theme.Spacing.BASE, padding: Theme.Spacing.LARGE },
});
