/*
 * Shows a banner for the health assistant and decides on press where it leads. A stored session
 * with complete details continues in the chat, and otherwise the patient starts at the intro. The
 * card and its button share this navigation and both log the opened advertisement, but differ in
 * how the press itself is logged.
 */
import { useNavigation } from '@react-navigation/native';
import Robot from 'fluentui-emoji/icons/flat/robot.svg';
import Balloon from 'fluentui-emoji/icons/flat/speech-balloon.svg';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { type AdvertisedProps, logAdvertisementOpened } from '@/core/logging/advertisements';
import { logPress } from '@/core/logging/logging';
import { useAnalyticsScreenID } from '@/core/logging/screenID';
import { store } from '@/core/store/store';

import { ScreenNames } from '../routeNames';

/** Opens the health assistant, or continues the patient's last conversation. */
export function NeedRecommendationCard(props: AdvertisedProps) {
  const navigation = useNavigation();
  const analyticsID = useAnalyticsScreenID('_HealthAssistantBanner');
  // Reads the store at the moment of the press instead of subscribing to it, so the card doesn't
  // re-render when the session changes and still uses its latest state.
  const openHealthAssistant = () => {
    const { sessionID, age, gender, firstName } = store.getState().SearchBot.sessionObj;
    // The chat needs all four values. `Number.isInteger` accepts 0, which a plain truthiness check
    // would reject: age 0 with gender 0 still counts as complete, while `undefined` doesn't.
    const hasConversation = sessionID && firstName && Number.isInteger(age) && Number.isInteger(gender);
    if (hasConversation) navigation.navigate(ScreenNames.Chat, { sessionID, age, gender, firstName });
    else navigation.navigate(ScreenNames.Intro);
  };
  // The panel gets no analytics id, so the press is logged here.
  const handleCardPress = () => {
    logAdvertisementOpened(props);
    logPress(analyticsID);
    openHealthAssistant();
  };
  // Doesn't call `logPress`, because the button gets an `analyticsID` of its own, which extends
  // the id of the card.
  const handleButtonPress = () => {
    logAdvertisementOpened(props);
    openHealthAssistant();
  };

  return (
    // The button does the same as the card, so keyboards and screen readers skip the card.
    <ShadowPanel role="none" accessible={false} focusable={false} onPress={handleCardPress} style={styles.card}>
      <View style={styles.tag}>
        <Text xClass={['Label2', 'white']} style={styles.tagText}>
          BETA
        </Text>
      </View>
      <View style={styles.row}>
        <View style={styles.texts}>
          <Text role="heading" xClass="Title1">
            Need a recommendation?
          </Text>
          <Text xClass={['Paragraph2', 'gray400']}>
            Tell us your health, and we'll connect you with the right providers.
          </Text>
        </View>
        <ColorIllustration picture={Robot} badge={Balloon} size={60} />
      </View>
      <Button
        xClass="btn004Blue"
        title="Talk to our health assistant"
        analyticsID={`${analyticsID}_TalkHealthAssistantButton`}
        onPress={handleButtonPress}
        style={styles.button}
      />
    </ShadowPanel>
  );
}

/**
 * `card` and `row` both grow, so in a stretched card the row takes the spare height and the button
 * stays at the bottom.
 */
const styles = StyleSheet.create({
  card: { flexGrow: 1, gap: 10, padding: 16, borderRadius: 10 },
  tag: {
    height: 24,
    alignSelf: 'flex-start',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: Theme.Colors.brand.purple,
  },
  tagText: { fontSize: 10 },
  row: { flexGrow: 1, flexDirection: 'row', gap: 6 },
  texts: { flex: 1, gap: 5 },
  button: { width: '100%' },
});
