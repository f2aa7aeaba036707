/*
 * Shows the form for one discount ID and leaves its state and requests to `useIDForm`, which
 * receives the route parameters. The form appears once a profile ID is known, and a message with a
 * retry button takes its place if the profile couldn't be loaded. The attach button runs `save`,
 * while the button for removal exists only if the route names a saved ID set.
 */
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Button } from '@/components/buttons/Button';
import { Headings } from '@/components/text/Headings';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { Note } from '@/components/widgets/notes/Note';
import type { ScreenProps } from '@/core/navigation/Route';
import { commonScrollViewProps, PlainScreen } from '@/core/screen/PlainScreen';
import { FormComponent } from '@/modules/forms/FormComponent';

import { useIDForm } from './useIDForm';

/** Adds or edits an ID card for the discount of persons with disability (PWD) or senior citizens (SC). */
export function PWDSCForm({ route: { params } }: ScreenProps<'Pharmacy/PWDSCForm'>) {
  const { profile, formProps, scrollRef, ...form } = useIDForm(params);
  const hasProfile = !!profile.profileid;
  // `canSave` is false while the form is incomplete, while a saved card is unchanged and while a
  // request runs. Only the first case also sets `isIncomplete`, so an unchanged card gets a button
  // that is really disabled.
  const attachButton = (
    <BottomButton
      onlyPrimary
      primaryTitle="Attach"
      primaryDisabled={!form.canSave}
      // The button looks disabled, but a press still works and shows which value is missing.
      enableFauxDisabled={form.isIncomplete}
      isPrimaryLoading={form.isSaving}
      onPressPrimary={form.save}
    />
  );
  return (
    <PlainScreen
      title="Senior / PWD Discounts"
      headType="close"
      ready={hasProfile || profile.hasFailed}
      lastComponent={hasProfile ? attachButton : undefined}
      scrollProps={{ ...commonScrollViewProps, ref: scrollRef }}
    >
      {profile.hasFailed ? (
        <LoadingOrError contentName="Your profile" hasFailed onRetry={profile.refresh} />
      ) : (
        <View style={styles.content}>
          <Headings heading="Upload IDs & Booklets for Discounts" />
          <Note textString="Senior Citizens/PWDs are entitled to 20% discount and VAT exemption" />
          <FormComponent {...formProps} targetData="scpwdForm" />
          {!!params?.idSetId && (
            <Button
              xClass="btn004CrimsonOutline"
              title="Remove this ID"
              disabled={form.isSaving}
              isLoading={form.isRemoving}
              onPress={form.remove}
            />
          )}
        </View>
      )}
    </PlainScreen>
  );
}

const styles = StyleSheet.create({ content: { gap: 20, padding: 20, paddingBottom: 100 } });
