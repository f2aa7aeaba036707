import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { logPress } from '@/core/logging/logging';

import { type DirectoryListId, DirectoryPages } from '../../pages/DirectoryPages';
import { SectionViewAllButton } from '../SectionViewAllButton';

type Props = {
  listId: DirectoryListId;
  isExpanded: boolean;
  isBelowExpandedSection: boolean;
  onToggle: () => void;
};

export function Row__SectionHeader({ listId, isExpanded, isBelowExpandedSection, onToggle }: Props) {
  const { title, viewAllAnalyticsId } = DirectoryPages[listId];
  const handlePress = () => {
    logPress(viewAllAnalyticsId);
    onToggle();
  };
  return (
    <View style={[styles.header, isExpanded && styles.expanded, isBelowExpandedSection && styles.belowExpandedSection]}>
      <Text role="heading" xClass={['Title3', 'flex']} numberOfLines={1}>
        {title}
      </Text>
      <SectionViewAllButton isBeingViewed={isExpanded} onPress={handlePress} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { height: 24, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 20 },
  expanded: { marginBottom: 10 },
  belowExpandedSection: { marginTop: 10 },
});
