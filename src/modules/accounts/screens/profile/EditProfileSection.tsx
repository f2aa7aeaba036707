import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { BusyScreen } from '@/components/busy/BusyScreen';
import { Theme } from '@/components/theme/Theme';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { useBackKey } from '@/core/hooks/useBackKey';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { FormComponent } from '@/modules/forms/FormComponent';

import { FORM_TARGETS, type ProfileSection } from './constants';
import { type ProfileForm, useContactForm, usePersonForm } from './profileForms';
import type { ContactField } from './sections';

type Props = { onClose: () => void };

export const EditProfileSection = ({ section, onClose }: Props & { section: ProfileSection }) =>
  section === FORM_TARGETS.DETAILS ? (
    <EditPerson onClose={onClose} />
  ) : (
    <EditContact section={section} onClose={onClose} />
  );

function EditPerson({ onClose }: Props) {
  const profileForm = usePersonForm(onClose);
  return <EditScreen {...profileForm} onClose={onClose} />;
}

function EditContact({ section, onClose }: Props & { section: ContactField }) {
  const profileForm = useContactForm(section, onClose);
  return <EditScreen {...profileForm} onClose={onClose} />;
}

function EditScreen({ form, problem, save, isSaving, onClose }: ProfileForm & Props) {
  useBackKey(() => {
    // Stay on this screen while the changes are being saved, because an error message may appear here.
    if (!isSaving) onClose();
  });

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
