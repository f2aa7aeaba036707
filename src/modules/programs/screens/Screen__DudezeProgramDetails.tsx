/*
 * Presents the programme as a heading, a date, a banner and a list of illustrated paragraphs. The
 * optional coupon in the route params decides two things: which date is displayed, and whether
 * there is a button to the sign-up form. The same coupon travels on to the form, which uses it to
 * find the patient and sends it with the sign-up.
 */
import { useNavigation } from '@react-navigation/native';
import Droplet from '@tabler/icons/outline/droplet-heart.svg';
import Busts from 'fluentui-emoji/icons/flat/busts-in-silhouette.svg';
import Phone from 'fluentui-emoji/icons/flat/mobile-phone.svg';
import Nurse from 'fluentui-emoji/icons/flat/woman-health-worker-default.svg';
import Gift from 'fluentui-emoji/icons/flat/wrapped-gift.svg';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { Text } from '@/components/text/StyledText';
import { getPhilippineTime } from '@/core/clock';
import { toPhil } from '@/core/dates/philippineTime';
import type { ScreenProps } from '@/core/navigation/Route';
import { StackActions } from '@/core/navigation/StackActions';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { Language } from '@/texts/Language';

import { sensorProgramColors } from '../components/ButtonDudeze';
import { GlucoseSensor } from '../components/GlucoseSensor';
import { ProgramPicture } from './ProgramPicture';

/**
 * Used for both the coupon's date and today's date, so the two look alike: 5 March 2024 becomes
 * 03/05/2024.
 */
const dateFormat = 'MM/DD/YYYY';

/**
 * Holds text ids rather than texts, so the lookup happens on render. The id is also the key of the
 * row and has to stay unique. The results are placed directly in a View, so these ids need texts
 * that come back as elements: React Native accepts bare strings only inside a Text.
 */
const paragraphs = [
  ['txt1470', <ColorIllustration key="what" picture={Phone} size={40} />],
  ['txt1476', <ColorIllustration key="who" picture={Busts} size={40} />],
  ['txt1471', <ColorIllustration key="joining" picture={Nurse} size={40} />],
  ['txt1472', <GlucoseSensor key="free" size={40} />],
  ['txt1473', <GlucoseSensor key="next" size={40} />],
] as const;

/** Explains the glucose-sensor programme. With a coupon, the patient can sign up. */
export function Screen__DudezeProgramDetails({ route }: ScreenProps<'Screen__DudezeProgramDetails'>) {
  const navigation = useNavigation();
  const coupon = route.params?.coupon;
  // The fallback uses `||`, so an empty result for the issue date also leads to the current date
  // in Philippine time.
  const displayedDate = toPhil(coupon?.issuedate, dateFormat) || getPhilippineTime().format(dateFormat);
  // `replace` puts the form in the place of this screen, so going back from the form doesn't
  // return here.
  const openSignUpForm = () =>
    navigation.dispatch(StackActions.replace('FormScreen', { formType: 'VavadaRazirAvazi', coupon }));
  // Without a coupon, `lastComponent` is undefined and the page is purely informative.
  return (
    <PlainScreen
      title={Language.get('txt1448')}
      lastComponent={
        coupon && <BottomButton onlyPrimary primaryTitle={Language.get('txt1447')} onPressPrimary={openSignUpForm} />
      }
    >
      <View style={styles.page}>
        <Text role="heading" xClass="Title1">
          {Language.get('txt1449')}
        </Text>
        <View style={styles.partner}>
          <Droplet aria-hidden width={32} height={32} color={sensorProgramColors.navy} />
          <View>
            <Text xClass={['Body6', 'gray400']}>{Language.get('txt1450')}</Text>
            <Text xClass={['Body6', 'gray400']}>{displayedDate}</Text>
          </View>
        </View>
        <ProgramPicture picture={Gift} />
        <View style={styles.paragraphs}>
          <Text xClass="Body1">{Language.get('txt1469')}</Text>
          {paragraphs.map(([textId, icon]) => (
            <View key={textId} style={styles.paragraph}>
              {icon}
              <View style={styles.text}>{Language.get(textId)}</View>
            </View>
          ))}
        </View>
      </View>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  page: { paddingTop: 10, paddingHorizontal: 16, paddingBottom: 68 },
  partner: { flexDirection: 'row', alignItems: 'center', gap: 18, marginTop: 10, marginBottom: 20 },
  paragraphs: { gap: 16, marginTop: 20 },
  paragraph: { flexDirection: 'row', alignItems: 'flex-start', gap: 16 },
  text: { flex: 1 },
});
