import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { TextInput } from '@/components/inputs/TextInput';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { appConfig } from '@/core/config';
import { openMyDoctors } from '@/core/navigation/openTab';
import { PairProfileSeparatedCard } from '@/modules/queueTokens/components/PairProfileSeparatedCard';
import { Language } from '@/texts/Language';

import { useManualLink } from './useManualLink';

/**
 * Lets the patient enter the last characters of a short link from a doctor. The link leads to the patient's record at
 * this doctor, which the patient can claim as their own.
 */
export function ManualLink() {
  const { typedLink, setTypedLink, problem, existingToken, verifyLink, isVerifying } = useManualLink();
  return (
    <ModalWrapper containerProps={styles.container}>
      <View style={styles.sheet}>
        {existingToken ? (
          <>
            <Text role="heading" xClass="_titleMedium">
              {Language.get('txt596')}
            </Text>
            <View style={styles.profile}>
              <PairProfileSeparatedCard token={existingToken} />
            </View>
            <Button title="See your doctors" onPress={openMyDoctors} />
          </>
        ) : (
          <>
            <Text role="heading" xClass={['_titleMedium', 'textCenter']}>
              Enter last 4 characters of your link
            </Text>
            <View style={styles.link}>
              <Text xClass="labelColor">{appConfig.shortLink}</Text>
              <TextInput
                aria-label="Last characters of your link"
                autoFocus
                autoCapitalize="none"
                autoCorrect={false}
                value={typedLink}
                onChangeText={setTypedLink}
                onSubmitEditing={verifyLink}
                style={styles.input}
                textStyle={{ textAlign: 'center' }}
              />
            </View>
            {problem && <ProblemNote {...problem} />}
            <Button title="Verify Link" isLoading={isVerifying} onPress={verifyLink} style={{ width: 200 }} />
          </>
        )}
      </View>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  container: { flex: 1, justifyContent: 'flex-end' },
  sheet: {
    alignItems: 'center',
    gap: Theme.Spacing.LARGE,
    padding: Theme.Spacing.LARGE,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: Theme.Colors.brand.white,
  },
  link: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Theme.Spacing.SMALL,
  },
  input: { width: 100, backgroundColor: Theme.Colors.brand.gray10 },
  profile: { alignSelf: 'stretch', gap: Theme.Spacing.MEDIUM },
});
