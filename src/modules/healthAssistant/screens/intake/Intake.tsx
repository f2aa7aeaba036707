import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { FormComponent } from '@/modules/forms/FormComponent';
import { Language } from '@/texts/Language';

import { ScreenNames } from '../../routeNames';
import { LoadingIndicator, wholeHeight } from './LoadingIndicator';
import { type NextScreen, useIntake } from './useIntake';

export const Screen__SpecializationChatbotIntro = () => <Intake next={ScreenNames.Chat} />;

/** Where the web site's link leads: the complaint gets a screen of its own. */
export const Screen__BasicInfo = () => <Intake next={ScreenNames.HealthConcern} />;

function Intake({ next }: { next: NextScreen }) {
  const { form, isSelf, choose, isAllGiven, start, loading } = useIntake(next);
  const choice = (self: boolean, title: string) => (
    <Button
      role="radio"
      aria-checked={isSelf === self}
      xClass={isSelf === self ? 'btn004SolidPurpleSelected' : 'btn004Unselected'}
      title={title}
      onPress={() => choose(self)}
      style={styles.choice}
    />
  );
  const button = (
    <BottomButton
      onlyPrimary
      primaryTitle={Language.get('txt099')}
      primaryDisabled={!isAllGiven}
      enableFauxDisabled
      onPressPrimary={start}
    />
  );

  return (
    <PlainScreen
      title="Find a Specialist"
      headType="close"
      scrollProps={wholeHeight}
      lastComponent={loading ? undefined : button}
    >
      {loading ? (
        <LoadingIndicator>
          <Text xClass={['Title1', 'textCenter']}>Please wait...</Text>
          <Text xClass={['Title4', 'textCenter']}>We're creating a session for you</Text>
        </LoadingIndicator>
      ) : (
        <View style={styles.page}>
          <Text role="heading" xClass={['Title1', 'purple']}>
            Hi there!
          </Text>
          <Text xClass="Paragraph1">
            To find the right specialists for you, we need to gather some information first.
          </Text>
          <Text xClass="Title3">Are you consulting for yourself?</Text>
          <View role="radiogroup" aria-label="Are you consulting for yourself?" style={styles.choices}>
            {choice(true, 'Yes')}
            {choice(false, 'No')}
          </View>
          {isSelf !== undefined && <FormComponent key={String(isSelf)} {...form.props} />}
        </View>
      )}
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  page: { gap: 16, padding: 20, paddingBottom: 88 },
  choices: { flexDirection: 'row', gap: 10 },
  choice: { flex: 1 },
});
