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

import { dudezeColors } from '../components/ButtonDudeze';
import { Sensor } from '../components/Sensor';
import { ProgramPicture } from './ProgramPicture';

const dayFormat = 'MM/DD/YYYY';

const rows = [
  ['txt1470', <ColorIllustration key="what" picture={Phone} size={40} />],
  ['txt1476', <ColorIllustration key="who" picture={Busts} size={40} />],
  ['txt1471', <ColorIllustration key="joining" picture={Nurse} size={40} />],
  ['txt1472', <Sensor key="free" size={40} />],
  ['txt1473', <Sensor key="next" size={40} />],
] as const;

export function Screen__DudezeProgramDetails({ route }: ScreenProps<'Screen__DudezeProgramDetails'>) {
  const navigation = useNavigation();
  const coupon = route.params?.coupon;
  const signUp = () =>
    navigation.dispatch(StackActions.replace('FormScreen', { formType: 'VavadaRazirAvazi', coupon }));
  return (
    <PlainScreen
      title={Language.get('txt1448')}
      lastComponent={
        coupon && <BottomButton onlyPrimary primaryTitle={Language.get('txt1447')} onPressPrimary={signUp} />
      }
    >
      <View style={styles.page}>
        <Text role="heading" xClass="Title1">
          {Language.get('txt1449')}
        </Text>
        <View style={styles.partner}>
          <Droplet aria-hidden width={32} height={32} color={dudezeColors.navy} />
          <View>
            <Text xClass={['Body6', 'gray400']}>{Language.get('txt1450')}</Text>
            <Text xClass={['Body6', 'gray400']}>
              {toPhil(coupon?.issuedate, dayFormat) || getPhilippineTime().format(dayFormat)}
            </Text>
          </View>
        </View>
        <ProgramPicture picture={Gift} />
        <View style={styles.rows}>
          <Text xClass="Body1">{Language.get('txt1469')}</Text>
          {rows.map(([text, icon]) => (
            <View key={text} style={styles.row}>
              {icon}
              <View style={styles.words}>{Language.get(text)}</View>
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
  rows: { gap: 16, marginTop: 20 },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 16 },
  words: { flex: 1 },
});
