/*
 * Draws the first step towards a chat session: a question about who the patient is, then the form
 * for the patient's details. The two exported screens share all of it and differ just in the
 * screen that follows. State and logic live in `useIntake`, and this code chooses what to show for
 * them. While the session is being created, a loading note replaces both the form and the button,
 * so neither can be used a second time.
 */
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { FormComponent } from '@/modules/forms/FormComponent';
import { Language } from '@/texts/Language';

import { ScreenNames } from '../../routeNames';
import { LoadingIndicator } from './LoadingIndicator';
import { type NextScreen, useIntake } from './useIntake';

/**
 * This variant goes straight to the chat, whereas the other one first asks for the health concern.
 */
export const Screen__SpecializationChatbotIntro = () => <Intake nextScreen={ScreenNames.Chat} />;

/** Opened by a link on the website. */
export const Screen__BasicInfo = () => <Intake nextScreen={ScreenNames.HealthConcern} />;

function Intake({ nextScreen }: { nextScreen: NextScreen }) {
  const { form, isForSelf, selectPatient, isComplete, startSession, isStarting } = useIntake(nextScreen);
  // The disabled state isn't the only guard: when `startSession` is called with an incomplete
  // form, it validates the fields and stops.
  const continueButton = (
    <BottomButton
      onlyPrimary
      primaryTitle={Language.get('txt099')}
      primaryDisabled={!isComplete}
      enableFauxDisabled
      onPressPrimary={startSession}
    />
  );

  // `isForSelf` has three states. While it is undefined, neither option is checked and the form
  // stays hidden. Its value is also the `key` of the form, so switching between "Yes" and "No"
  // mounts new fields, and nothing they keep internally passes from one patient to the other.
  return (
    <PlainScreen title="Find a Specialist" headType="close" lastComponent={isStarting ? undefined : continueButton}>
      {isStarting ? (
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
          <View role="radiogroup" aria-label="Are you consulting for yourself?" style={styles.options}>
            <OptionButton title="Yes" isSelected={isForSelf === true} onPress={() => selectPatient({ isSelf: true })} />
            <OptionButton
              title="No"
              isSelected={isForSelf === false}
              onPress={() => selectPatient({ isSelf: false })}
            />
          </View>
          {isForSelf !== undefined && <FormComponent key={String(isForSelf)} {...form.props} />}
        </View>
      )}
    </PlainScreen>
  );
}

type OptionProps = { title: string; isSelected: boolean; onPress: () => void };

/**
 * The role and `aria-checked` present the two buttons as one radio group to a screen reader, which
 * can't tell the selection from the colours.
 */
const OptionButton = ({ title, isSelected, onPress }: OptionProps) => (
  <Button
    role="radio"
    aria-checked={isSelected}
    xClass={isSelected ? 'btn004SolidPurpleSelected' : 'btn004Unselected'}
    title={title}
    onPress={onPress}
    style={styles.option}
  />
);

const styles = StyleSheet.create({
  page: { gap: 16, padding: 20, paddingBottom: 88 },
  options: { flexDirection: 'row', gap: 10 },
  option: { flex: 1 },
});
