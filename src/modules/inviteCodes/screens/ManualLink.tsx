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

/** Takes the end of the short link that a doctor has given, and leads to the patient record behind it. */
export function ManualLink() {
  const { code, setCode, problem, claimed, verify, isBusy } = useManualLink();
  return (
    <ModalWrapper containerProps={styles.bottom}>
      <View style={styles.sheet}>
        {claimed ? (
          <>
            <Text role="heading" xClass="_titleMedium">
              {Language.get('txt596')}
            </Text>
            <View style={styles.people}>
              <PairProfileSeparatedCard token={claimed} />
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
                value={code}
                onChangeText={setCode}
                onSubmitEditing={verify}
                style={styles.field}
                textStyle={{ textAlign: 'center' }}
              />
            </View>
            {problem && <ProblemNote {...problem} />}
            <Button title="Verify Link" isLoading={isBusy} onPress={verify} style={{ width: 200 }} />
          </>
        )}
      </View>
    </ModalWrapper>
  );
}

const styles = StyleSheet.create({
  bottom: { flex: 1, justifyContent: 'flex-end' },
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
  field: { width: 100, backgroundColor: Theme.Colors.brand.gray10 },
  people: { alignSelf: 'stretch', gap: Theme.Spacing.MEDIUM },
});
