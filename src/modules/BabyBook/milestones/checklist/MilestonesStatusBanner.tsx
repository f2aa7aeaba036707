import StarPicture from 'fluentui-emoji/icons/flat/star.svg';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import type { GroupStatus } from './useChecklist';

export const MilestonesStatusBanner = ({ status }: { status: GroupStatus }) =>
  status === 'complete' ? (
    <View style={[styles.banner, styles.complete]}>
      <StarPicture aria-hidden width={24} height={24} />
      <Text xClass={['Body5', 'white', 'flex']}>Baby has achieved all milestones!</Text>
    </View>
  ) : (
    <View style={[styles.banner, styles.incomplete]}>
      <Text xClass={['Body5', 'white']}>Catch Up on Milestones You Might Have Missed!</Text>
      <Text xClass={['Body3', 'white']}>
        Some milestones haven’t been marked yet. Don’t worry, you can review and track them anytime at your own pace!
      </Text>
    </View>
  );

const styles = StyleSheet.create({
  banner: { gap: 8, padding: 14, borderRadius: 10 },
  complete: { flexDirection: 'row', alignItems: 'center', backgroundColor: Theme.Colors.brand.mountainGreen },
  incomplete: { backgroundColor: '#D85835' },
});
