import { StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';

import { useRTCSelector } from '../../../videoCall/contexts';
import { ParticipantView } from './ParticipantView';

/** In a wider window, two rows of videos fill the height instead of the width. */
const minWideAspectRatio = 1.6;

/** Shows the doctor, or all participants of a group call in two rows. */
export function RemoteParticipants() {
  const userIds = useRTCSelector((state) => state.participantsOrder);
  const { width, height } = useWindowDimensions();
  const isLandscape = width > height;
  const hasTwoRows = userIds.length > 2;
  const firstRowLength = hasTwoRows && isLandscape ? 2 : 1;
  const firstRow = userIds.slice(0, firstRowLength);
  const secondRow = userIds.slice(firstRowLength);
  const shouldFillHeight = isLandscape && (!hasTwoRows || width / height > minWideAspectRatio);

  const renderRow = (rowUserIds: string[], columnCount: number) => {
    const videoStyle: ViewStyle = shouldFillHeight ? { height: '100%' } : { width: `${100 / columnCount}%` };
    return (
      <View style={[styles.row, shouldFillHeight ? styles.fullHeightRow : styles.wrappingRow]}>
        {rowUserIds.map((userId) => (
          <ParticipantView key={userId} identity={userId} isFirst={userId === userIds[0]} containerStyle={videoStyle} />
        ))}
      </View>
    );
  };

  // In a portrait window, the second row wraps after two videos.
  const secondRowColumns = isLandscape ? Math.max(3, secondRow.length) : 2;
  return (
    <View style={styles.rows}>
      {renderRow(firstRow, firstRow.length)}
      {hasTwoRows && renderRow(secondRow, secondRowColumns)}
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { flex: 1, justifyContent: 'center', paddingVertical: 20 },
  row: { flexDirection: 'row', justifyContent: 'center' },
  fullHeightRow: { flex: 1 },
  wrappingRow: { flexWrap: 'wrap' },
});
