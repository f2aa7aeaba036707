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

/** Adds a discount ID, or changes or removes one. */
export function PWDSCForm({ route: { params } }: ScreenProps<'Pharmacy/PWDSCForm'>) {
  const { profile, formProps, scrollRef, ...form } = useIDForm(params);
  const { isIncomplete, canSave, save, isSaving, remove, isRemoving } = form;
  const attach = (
    <BottomButton
      onlyPrimary
      primaryTitle="Attach"
      primaryDisabled={!canSave}
      enableFauxDisabled={isIncomplete}
      isPrimaryLoading={isSaving}
      onPressPrimary={save}
    />
  );
  return (
    <PlainScreen
      title="Senior / PWD Discounts"
      headType="close"
      ready={!!profile.profileid || profile.hasFailed}
      lastComponent={profile.profileid ? attach : undefined}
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
              disabled={isSaving}
              isLoading={isRemoving}
              onPress={remove}
            />
          )}
        </View>
      )}
    </PlainScreen>
  );
}

const styles = StyleSheet.create({ content: { gap: 20, padding: 20, paddingBottom: 100 } });
