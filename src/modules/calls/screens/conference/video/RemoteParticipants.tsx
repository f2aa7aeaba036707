import { StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';

import { useRTCSelector } from '../../../videoCall/contexts';
import { ParticipantView } from './ParticipantView';

/** Above this ratio of width to height, the videos of a group call fill the window's height instead of its width. */
const minWideAspectRatio = 1.6;

/** Shows the video of the doctor, or the videos of all participants of a group call. */
export function RemoteParticipants() {
  const userIds = useRTCSelector((state) => state.participantsOrder);
  const { width, height } = useWindowDimensions();
  const isLandscape = width > height;
  const isWide = width / height > minWideAspectRatio;
  const isGroupCall = userIds.length > 2;
  const shouldFillHeight = isGroupCall ? isWide : isLandscape;

  const renderGrid = (gridUserIds: string[], columnCount: number) => {
    const videoStyle: ViewStyle = shouldFillHeight ? { height: '100%' } : { width: `${100 / columnCount}%` };
    return (
      <View style={[styles.row, shouldFillHeight ? styles.fullHeightRow : styles.wrappingRow]}>
        {gridUserIds.map((userId) => (
          <ParticipantView key={userId} identity={userId} isFirst={userId === userIds[0]} containerStyle={videoStyle} />
        ))}
      </View>
    );
  };

  const doctorOnly = userIds.slice(0, 1);
  if (!isGroupCall) return <View style={styles.rows}>{renderGrid(doctorOnly, 1)}</View>;
  if (isLandscape) {
    const doctorAndPatient = userIds.slice(0, 2);
    const otherParticipants = userIds.slice(2);
    return (
      <View style={styles.rows}>
        {renderGrid(doctorAndPatient, 2)}
        {renderGrid(otherParticipants, Math.max(3, otherParticipants.length))}
      </View>
    );
  }
  const patientAndOthers = userIds.slice(1);
  return (
    <View style={styles.rows}>
      {renderGrid(doctorOnly, 1)}
      {renderGrid(patientAndOthers, 2)}
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { flex: 1, justifyContent: 'center', paddingVertical: 20 },
  row: { flexDirection: 'row', justifyContent: 'center' },
  fullHeightRow: { flex: 1 },
  wrappingRow: { flexWrap: 'wrap' },
});
