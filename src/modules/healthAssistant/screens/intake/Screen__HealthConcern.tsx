/*
 * Asks for the health issue, sends it to the chatbot service and fills the store with the start of
 * the conversation before the chat replaces this screen. The session ID and the patient's details
 * arrive as route params and are passed on to the request, the store and the chat. A failed
 * request brings back the field with its text, and a response that arrives after the screen has
 * closed is dropped. The header button, the secondary button and the back key all ask for the same
 * confirmation before leaving.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { MAX_FONT_SIZE_MULTIPLIER, Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Typography } from '@/components/theme/Typography';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import type { ScreenProps } from '@/core/navigation/Route';
import { type OpenRoute, returnTo } from '@/core/navigation/returnTo';
import { StackActions } from '@/core/navigation/StackActions';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { hideMessage } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { useConfirm } from '@/modules/modals/confirmation/useConfirm';
import { Language } from '@/texts/Language';

import { createUserMessage } from '../../messages';
import { createQuestionnaireStart } from '../../replies/guidedSteps';
import { ScreenNames } from '../../routeNames';
import { SearchBotService } from '../../service';
import { showErrorSnackbar } from '../../showErrorSnackbar';
import { SearchBot } from '../../slice';
import { LoadingIndicator } from './LoadingIndicator';

/**
 * Both the field and the counter use this limit: 45 typed characters are shown as "45/200".
 */
const maxLength = 200;
const exampleTexts =
  'I have a stomach ache and diarrhea for 5 days now...\n\n \nMasakit ang aking ulo pati lalamunan...\n\n \nI have rashes sa braso, although hindi naman sya makati...';

export function Screen__HealthConcern({ route }: ScreenProps<'SpecializationBot__HealthConcern'>) {
  const { sessionID = '', age = 0, gender = 0, firstName = '', entryRoute } = route.params ?? {};
  const ownScreen = useScreenActions();
  const isMounted = useIsMounted();
  const confirmExit = useConfirmExit(entryRoute);
  const [complaint, setComplaint] = useState('');

  // While this runs, `isSubmitting` swaps the field and the buttons for the loading texts. The
  // complaint is kept in this component's state and not in the field, so it is still there when
  // the field comes back after a failure.
  const [submit, isSubmitting] = useAsyncAction(async () => {
    hideMessage();
    const request = SearchBotService.sendChiefComplaint(sessionID, { age, gender, complaint });
    // A rejected request becomes `undefined`, so that it shares the error branch with an empty
    // response.
    const response = await request.catch(() => undefined);
    // This check comes before the error message, so somebody who has already left sees no error
    // and the store stays as it is.
    if (!isMounted()) return;
    if (!response) return showErrorSnackbar();

    const sessionDetails = { sessionID, age, gender, firstName };
    const { actions, messages } = createQuestionnaireStart(complaint, response);
    // The complaint is the oldest message and must end up last: with the replies A and B, the list
    // becomes B, A, complaint. `reverse` changes an array in place, which is harmless for
    // `messages` because the spread has made a new one.
    const newestFirst = [createUserMessage(complaint), ...messages].reverse();
    // The store is filled before the navigation, because the chat compares the session ID in the
    // store with the one in its route params. Both come from the same `sessionDetails`.
    store.dispatch(SearchBot.saveSessionDetails(sessionDetails));
    for (const action of actions) store.dispatch(action);
    store.dispatch(SearchBot.addMessages(newestFirst));
    ownScreen.replace(ScreenNames.Chat, sessionDetails);
  });

  const buttons = (
    <BottomButton
      secondaryTitle={Language.get('txt109')}
      onPressSecondary={confirmExit}
      primaryTitle={Language.get('txt099')}
      primaryDisabled={!complaint}
      onPressPrimary={submit}
    />
  );
  return (
    <PlainScreen
      title="Find a Specialist"
      headType="close"
      onPress={confirmExit}
      lastComponent={isSubmitting ? undefined : buttons}
    >
      {isSubmitting ? (
        <LoadingIndicator>
          <Text xClass={['Title1', 'textCenter']}>{firstName ? `Got it, ${firstName}!` : 'Got it!'}</Text>
          <Text xClass={['Title1', 'textCenter']}>Hang on while we prepare our questions...</Text>
        </LoadingIndicator>
      ) : (
        <View style={styles.page}>
          <Text role="heading" xClass="Title1">
            Great! Now, could you please share the health issue you're experiencing?
          </Text>
          <TextInput
            multiline
            autoFocus
            aria-label="Health issue"
            maxLength={maxLength}
            maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
            cursorColor={brand.primary}
            placeholder={exampleTexts}
            placeholderTextColor={brand.gray400}
            value={complaint}
            onChangeText={setComplaint}
            style={styles.field}
          />
          <Text xClass={['Body3', 'gray400', 'textRight']}>{`${complaint.length}/${maxLength}`}</Text>
        </View>
      )}
    </PlainScreen>
  );
}

/**
 * Returns the handler for the buttons and also binds it to the back key. `entryRoute` is the route
 * from which the intake was opened, so leaving skips the intake.
 */
function useConfirmExit(entryRoute?: OpenRoute) {
  const navigation = useNavigation();
  const confirm = useConfirm();
  async function confirmExit() {
    const pressedButton = await confirm({ heading: Language.get('txt127') });
    // The secondary button confirms the exit.
    if (pressedButton !== 'SECONDARY') return;
    // `returnTo` reports whether it could go back to that route. If not, for example because no
    // route was passed, the stack is reduced to its first screen.
    const hasReturned = returnTo(entryRoute);
    if (!hasReturned) navigation.dispatch(StackActions.popToTop());
  }
  useBackKey(confirmExit);
  return confirmExit;
}

/**
 * `brand` must stay above `styles`, which reads it while the module loads. The component above may
 * use both, since it runs later.
 */
const { brand } = Theme.Colors;

const styles = StyleSheet.create({
  page: { gap: 12, padding: 20, paddingBottom: 88 },
  field: {
    height: 234,
    padding: 12,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: brand.gray200,
    outlineColor: brand.primary,
    fontFamily: Typography.TypeFaces.DDIN,
    fontSize: 16,
    lineHeight: 21,
    color: brand.black,
    textAlignVertical: 'top',
  },
});
