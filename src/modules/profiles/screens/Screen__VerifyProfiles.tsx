import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useGoBackWhenEmpty } from '@/core/hooks/useGoBackWhenEmpty';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { UnverifiedProfileCard } from '../components/UnverifiedProfileCard';
import { ScreenNames } from '../routeNames';
import { useUnverifiedTokens } from '../useUnverifiedTokens';

/**
 * Lists the patient records (each is a patient's data at one doctor) that clinics have created for the account's mobile
 * number. The patient can verify each record.
 */
export function Screen__VerifyProfiles() {
  const navigation = useNavigation();
  const { profiles } = useUnverifiedTokens();
  useGoBackWhenEmpty(profiles.length === 0);

  return (
    <PlainScreen ready title="Unverified Profiles" showTail={false}>
      <View style={styles.list}>
        <Text xClass={['Body1', 'mb10']}>Claim profiles to add them to your account.</Text>
        {profiles.map(({ tokenDetails: unverifiedRecord, verified: isVerified, lastName }) => (
          <UnverifiedProfileCard
            key={unverifiedRecord.token}
            unverifiedToken={unverifiedRecord}
            verified={isVerified}
            lastName={lastName}
            onPress={() =>
              navigation.navigate(ScreenNames.VerifyProfileForm, { unverifiedTokenDetail: unverifiedRecord })
            }
          />
        ))}
        <View style={styles.help}>
          <Text xClass="Body3">Trouble with verification?</Text>
          <Text
            role="link"
            xClass={['Hyperlink3', 'linkColor']}
            onPress={() => navigation.navigate('FormScreen', { formType: 'HelpCenter' })}
          >
            Reach out to us.
          </Text>
        </View>
      </View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 1, gap: 12, padding: Theme.Spacing.LARGE },
  help: {
    flexGrow: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'flex-end',
    justifyContent: 'center',
    gap: Theme.Spacing.TINY,
    paddingTop: Theme.Spacing.LARGE,
  },
});
