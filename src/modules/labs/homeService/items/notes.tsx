import BoltPicture from 'fluentui-emoji/icons/flat/high-voltage.svg';
import HospitalPicture from 'fluentui-emoji/icons/flat/hospital.svg';
import PhonePicture from 'fluentui-emoji/icons/flat/mobile-phone.svg';
import TicketPicture from 'fluentui-emoji/icons/flat/ticket.svg';
import { StyleSheet, View } from 'react-native';

import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { Text } from '@/components/text/StyledText';
import { Note } from '@/components/widgets/notes/Note';
import type { ItemProps } from '@/modules/forms/types';
import { Language } from '@/texts/Language';

import { BranchVisitTypes } from '../constants';

export const HomeServiceNote = () => <Note textString={Language.get('txt1368')} />;

export const AvailableHomeTestsNote = () => (
  <Note>
    <View style={styles.availableTests}>
      <Text xClass={['Body4', 'textCenter']}>{Language.get('txt1414')}</Text>
      <Text xClass="Body4">{Language.get('txt1415')}</Text>
    </View>
  </Note>
);

/** Explains what patients get at a branch of the laboratory: priority service, or a discount coupon for a walk-in. */
export function RenderItem__HPTips({ sharedData }: ItemProps<unknown, { branchVisitType: string }>) {
  return sharedData.branchVisitType === BranchVisitTypes.express ? <ExpressTips /> : <WalkInTips />;
}

const ExpressTips = () => (
  <View style={styles.tips}>
    <Text role="heading" xClass="Title3">
      Skip the line with our exclusive express lane!
    </Text>
    <Text xClass="Body3">
      Say goodbye to long waits, and get priority service at any Ve-Vuvuziziz branch of your choice with{' '}
      <Text xClass={['Body3', 'bold']}>Zephrun!</Text>
    </Text>
    <View style={[styles.picture, { aspectRatio: 139 / 86 }]}>
      <ColorIllustration picture={HospitalPicture} badge={BoltPicture} size={180} />
    </View>
  </View>
);

const WalkInTips = () => (
  <View style={styles.tips}>
    <Text role="heading" xClass="Title3">
      {Language.get('txt1416')}
    </Text>
    {/* This text contains bold words, so it is already a `Text` element. */}
    {Language.get('txt1417')}
    <View style={[styles.picture, { aspectRatio: 302 / 213 }]}>
      <ColorIllustration picture={PhonePicture} badge={TicketPicture} size={180} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  availableTests: { alignItems: 'center', gap: 8 },
  tips: { gap: 5 },
  picture: { alignItems: 'center', justifyContent: 'center', width: '100%', marginTop: 10 },
});
