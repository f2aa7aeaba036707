import Bolt from 'fluentui-emoji/icons/flat/high-voltage.svg';
import Hospital from 'fluentui-emoji/icons/flat/hospital.svg';
import Phone from 'fluentui-emoji/icons/flat/mobile-phone.svg';
import Ticket from 'fluentui-emoji/icons/flat/ticket.svg';
import { StyleSheet, View } from 'react-native';

import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { Text } from '@/components/text/StyledText';
import { Note } from '@/components/widgets/notes/Note';
import type { ItemProps } from '@/modules/forms/types';
import { Language } from '@/texts/Language';

import { BranchVisitTypes } from '../definition';

export const HomeServiceNote = () => <Note textString={Language.get('txt1368')} />;

export const HomeScansNote = () => (
  <Note>
    <View style={styles.scans}>
      <Text xClass={['Body4', 'textCenter']}>{Language.get('txt1414')}</Text>
      <Text xClass="Body4">{Language.get('txt1415')}</Text>
    </View>
  </Note>
);

export function RenderItem__HPTips({ sharedData }: ItemProps<unknown, { branchVisitType: string }>) {
  const isExpress = sharedData.branchVisitType === BranchVisitTypes.express;
  return (
    <View style={styles.tips}>
      <Text role="heading" xClass="Title3">
        {isExpress ? 'Skip the line with our exclusive express lane!' : Language.get('txt1416')}
      </Text>
      {isExpress ? (
        <Text xClass="Body3">
          Say goodbye to long waits, and get priority service at any Ve-Vuvuziziz branch of your choice with{' '}
          <Text xClass={['Body3', 'bold']}>Zephrun!</Text>
        </Text>
      ) : (
        Language.get('txt1417')
      )}
      <View style={[styles.picture, { aspectRatio: isExpress ? 139 / 86 : 302 / 213 }]}>
        <ColorIllustration picture={isExpress ? Hospital : Phone} badge={isExpress ? Bolt : Ticket} size={180} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  scans: { alignItems: 'center', gap: 8 },
  tips: { gap: 5 },
  picture: { alignItems: 'center', justifyContent: 'center', width: '100%', marginTop: 10 },
});
