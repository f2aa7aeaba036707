import { StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';

import { useRTCSelector } from '../../../layer/contexts';
import { ParticipantView } from './ParticipantView';

/** The doctor alone, or with three and more everybody in two rows. */
export function RemoteParticipants() {
  const order = useRTCSelector((state) => state.participantsOrder);
  const { width, height } = useWindowDimensions();
  const isLandscape = width > height;
  const isGrid = order.length > 2;
  const inFirstRow = isGrid && isLandscape ? 2 : 1;
  const rows = isGrid ? [order.slice(0, inFirstRow), order.slice(inFirstRow)] : [order.slice(0, 1)];
  const fillsHeight = isLandscape && (!isGrid || width / height > 1.6);

  const sizeIn = (row: string[], isFirst: boolean): ViewStyle => {
    if (fillsHeight) return { height: '100%' };
    const columns = isFirst ? row.length : isLandscape ? Math.max(3, row.length) : 2;
    return { width: `${100 / columns}%` };
  };

  return (
    <View style={styles.tiles}>
      {rows.map((row, place) => (
        <View key={place ? 'second' : 'first'} style={[styles.row, fillsHeight ? styles.share : styles.wraps]}>
          {row.map((identity) => (
            <ParticipantView
              key={identity}
              identity={identity}
              isFirst={identity === order[0]}
              containerStyle={sizeIn(row, place === 0)}
            />
          ))}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  tiles: { flex: 1, justifyContent: 'center', paddingVertical: 20 },
  row: { flexDirection: 'row', justifyContent: 'center' },
  share: { flex: 1 },
  wraps: { flexWrap: 'wrap' },
});
