/*
 * Shows the socket status from the store, either as a line of text or as a coloured bar for a
 * call, and passes it on to the parent through callbacks. `NetworkStatus` reads the status and
 * hands it to `CallConnectionStatus`, which combines it with the quality props to get a text and a
 * colour. The callbacks run for both types, even when nothing is rendered.
 */
import { type ReactNode, useEffect } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import type { SocketStatus } from '../slices/connection';
import { useAppSelector } from '../store/useAppSelector';
import { type CallSides, getConnectionStatus } from './getConnectionStatus';
import type { LatencyRecord } from './latency';

type CallStatusProps = {
  connectionStatus?: LatencyRecord;
  connectionObj?: CallSides;
  bannerStyle?: StyleProp<ViewStyle>;
  /**
   * Shown in a banner with the "socket" type. The "internet" type ignores it, like the other call
   * props.
   */
  children?: ReactNode;
};

type Props = CallStatusProps & {
  /**
   * "internet" shows a thin line while the app is offline. "socket" (the default) shows the connection status of a
   * call.
   */
  showType?: 'internet' | 'socket';
  /**
   * Affects the "internet" line alone: no padding or background, and a negative top margin.
   */
  slim?: boolean;
  onReconnecting?: () => void;
  onConnected?: () => void;
  onDisconnected?: () => void;
};

export function NetworkStatus({
  showType = 'socket',
  slim,
  onReconnecting,
  onConnected,
  onDisconnected,
  ...callStatusProps
}: Props) {
  const socketStatus = useAppSelector((state) => state.Connection.socketConnection);

  // Also runs on mount, so the parent learns the current status at once. It runs again when a
  // callback changes, so pass stable functions: an inline one would be called after each render of
  // the parent.
  useEffect(() => {
    const listeners = { reconnecting: onReconnecting, connected: onConnected, disconnected: onDisconnected };
    listeners[socketStatus]?.();
  }, [socketStatus, onReconnecting, onConnected, onDisconnected]);

  if (showType === 'socket') return <CallConnectionStatus socketStatus={socketStatus} {...callStatusProps} />;
  // Every other status counts as offline here, including 'reconnecting'.
  if (socketStatus === 'connected') return null;
  return (
    <Text role="status" xClass="textCenter" style={slim ? styles.slimLine : styles.line}>
      NO CONNECTION
    </Text>
  );
}

function CallConnectionStatus(props: CallStatusProps & { socketStatus: SocketStatus }) {
  const { socketStatus, bannerStyle, children } = props;
  const { connectionStatus: overallQuality, connectionObj: qualityOfEachSide } = props;
  const { text, color } = getConnectionStatus(socketStatus, overallQuality, qualityOfEachSide);
  return (
    <>
      <View role="status" style={[styles.callStatus, { backgroundColor: color }]}>
        <Text xClass="white">{text}</Text>
        {socketStatus === 'reconnecting' && (
          <View style={styles.spinner}>
            <ActivityIndicator showLogo={false} size="small" color="white" />
          </View>
        )}
      </View>
      {children ? <View style={[styles.banner, bannerStyle]}>{children}</View> : null}
    </>
  );
}

const lineText = { fontSize: 10, color: Theme.Colors.brand.error };
/**
 * The call status and the banner share this position and `zIndex`. The banner is rendered later,
 * so it lies over the status.
 */
const absoluteTop = { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 99, justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  line: { ...lineText, padding: 3, backgroundColor: 'rgba(255, 255, 255, 0.8)' },
  slimLine: { ...lineText, marginTop: -5, marginBottom: 10 },
  callStatus: { ...absoluteTop, flexDirection: 'row', alignItems: 'center', paddingVertical: 5 },
  spinner: { marginHorizontal: 10, transform: [{ scale: 0.7 }] },
  banner: { ...absoluteTop, padding: 10, backgroundColor: '#5E5E5E' },
});
