import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Headings } from '@/components/text/Headings';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { useGoBackWhenEmpty } from '@/core/hooks/useGoBackWhenEmpty';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { System } from '@/core/slices/system';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

import { SavedRecordCard } from './SavedRecordCard';
import { findSavedRecord } from './savedRecords';
import { useStartClaim } from './useStartClaim';

type Props = ScreenProps<'Flow__Accounts/ClaimTokenProfile'>;

/**
 * Shows a patient record (a patient's data at one doctor) that was saved by an older version of the app. The patient
 * can add the record to the account or delete it.
 */
export function ClaimTokenProfile({ route: { params } }: Props) {
  const { token } = params;
  const systemState = useAppSelector((state) => state.System);
  const savedRecord = findSavedRecord(systemState, token);
  const { startClaim, isClaiming, errorMessage } = useStartClaim(token);
  useGoBackWhenEmpty(!savedRecord);

  if (!savedRecord) {
    return (
      <PlainScreen ready>
        <View style={styles.page}>
          <Headings
            level={1}
            heading="This profile is no longer available"
            subheading="You may have already verified this profile."
          />
        </View>
      </PlainScreen>
    );
  }
  return (
    <PlainScreen>
      <View style={styles.page}>
        <Headings
          level={1}
          heading="This profile is not yet verified"
          subheading={'Tap "VERIFY" button to confirm that this profile belongs to you.'}
        />
        <SavedRecordCard {...savedRecord} />
        {errorMessage && <ProblemNote message={errorMessage} />}
        <Button title="Verify" isLoading={isClaiming} onPress={startClaim} />
        <View style={styles.footer}>
          <Text xClass="Body1">Don't recognize this profile?</Text>
          <Text
            role="link"
            xClass={['Hyperlink2', 'error']}
            onPress={() => store.dispatch(System.removeSpecificTokenData(token))}
          >
            Delete Profile
          </Text>
        </View>
      </View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  page: { gap: Theme.Spacing.LARGE, padding: Theme.Spacing.LARGE },
  footer: { alignItems: 'center', gap: Theme.Spacing.SMALL },
});
