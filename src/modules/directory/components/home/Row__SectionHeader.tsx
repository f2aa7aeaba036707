import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { logPress } from '@/core/logging/logging';

import { DirectoryPages, type PageIndex } from '../../pages/DirectoryPages';
import { SectionViewAllButton } from '../SectionViewAllButton';

type Props = { dataID: PageIndex; isBeingViewed: boolean; isPrevBeingViewed: boolean; toggleView: () => void };

export function Row__SectionHeader({ dataID, isBeingViewed, isPrevBeingViewed, toggleView }: Props) {
  const { title, viewAll } = DirectoryPages[dataID];
  const press = () => {
    logPress(viewAll);
    toggleView();
  };
  return (
    <View style={[styles.row, isBeingViewed && styles.aboveGrid, isPrevBeingViewed && styles.belowGrid]}>
      <Text role="heading" xClass={['Title3', 'flex']} numberOfLines={1}>
        {title}
      </Text>
      <SectionViewAllButton isBeingViewed={isBeingViewed} onPress={press} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { height: 24, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 20 },
  aboveGrid: { marginBottom: 10 },
  belowGrid: { marginTop: 10 },
});
