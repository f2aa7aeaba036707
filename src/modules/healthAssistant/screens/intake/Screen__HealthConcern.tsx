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
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { hideMessage } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { useConfirm } from '@/modules/modals/confirmation/useConfirm';
import { Language } from '@/texts/Language';

import { createUserMessage } from '../../messages';
import { ScreenNames } from '../../routeNames';
import { SearchBotService } from '../../service';
import { showErrorSnackbar } from '../../showErrorSnackbar';
import { SearchBot } from '../../slice';
import { questionnaireStart } from '../../turns/guidedSteps';
import { LoadingIndicator, wholeHeight } from './LoadingIndicator';

const maxLength = 200;
const examples =
  'I have a stomach ache and diarrhea for 5 days now...\n\n \nMasakit ang aking ulo pati lalamunan...\n\n \nI have rashes sa braso, although hindi naman sya makati...';

/** Takes the complaint, and hands over to the chat at its first question. */
export function Screen__HealthConcern({ route }: ScreenProps<'SpecializationBot__HealthConcern'>) {
  const { sessionID = '', age = 0, gender = 0, firstName = '', entryRoute } = route.params ?? {};
  const ownScreen = useOwnScreen();
  const isMounted = useIsMounted();
  const exit = useExitHandler(entryRoute);
  const [complaint, setComplaint] = useState('');

  const [submit, loading] = useAsyncAction(async () => {
    hideMessage();
    const reply = await SearchBotService.sendChiefComplaint(sessionID, { age, gender, complaint }).catch(() => {});
    if (!isMounted()) return;
    if (!reply) return showErrorSnackbar();
    const details = { sessionID, age, gender, firstName };
    const { actions, messages } = questionnaireStart(complaint, reply);
    const said = SearchBot.addMessages([createUserMessage(complaint), ...messages].reverse());
    for (const action of [SearchBot.saveSessionDetails(details), ...actions, said]) store.dispatch(action);
    ownScreen.replace(ScreenNames.Chat, details);
  });

  const buttons = (
    <BottomButton
      secondaryTitle={Language.get('txt109')}
      onPressSecondary={exit}
      primaryTitle={Language.get('txt099')}
      primaryDisabled={!complaint}
      onPressPrimary={submit}
    />
  );
  return (
    <PlainScreen
      title="Find a Specialist"
      headType="close"
      onPress={exit}
      scrollProps={wholeHeight}
      lastComponent={loading ? undefined : buttons}
    >
      {loading ? (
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
            placeholder={examples}
            placeholderTextColor={brand.gray400}
            value={complaint}
            onChangeText={setComplaint}
            style={styles.box}
          />
          <Text xClass={['Body3', 'gray400', 'textRight']}>{`${complaint.length}/${maxLength}`}</Text>
        </View>
      )}
    </PlainScreen>
  );
}

function useExitHandler(entryRoute?: OpenRoute) {
  const navigation = useNavigation();
  const ask = useConfirm();
  async function exit() {
    if ((await ask({ heading: Language.get('txt127') })) !== 'SECONDARY') return;
    if (!returnTo(entryRoute)) navigation.dispatch(StackActions.popToTop());
  }
  useBackKey(exit);
  return exit;
}

const { brand } = Theme.Colors;

const styles = StyleSheet.create({
  page: { gap: 12, padding: 20, paddingBottom: 88 },
  box: {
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
