import { type ReactNode, useEffect } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import type { SocketStatus } from '../slices/connection';
import { useAppSelector } from '../store/useAppSelector';
import { type CallSides, getConnectionStatus } from './getConnectionStatus';
import type { LatencyRecord } from './latency';

type CallProps = {
  connectionStatus?: LatencyRecord;
  connectionObj?: CallSides;
  bannerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

type Props = CallProps & {
  /** "internet": a thin line while the app is offline. "socket" (the default): the state of a call. */
  showType?: 'internet' | 'socket';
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
  ...call
}: Props) {
  const socket = useAppSelector((state) => state.Connection.socketConnection);

  useEffect(() => {
    const listeners = { reconnecting: onReconnecting, connected: onConnected, disconnected: onDisconnected };
    listeners[socket]?.();
  }, [socket, onReconnecting, onConnected, onDisconnected]);

  if (showType === 'socket') return <CallStatus socket={socket} {...call} />;
  if (socket === 'connected') return null;
  return (
    <Text role="status" xClass="textCenter" style={slim ? styles.slim : styles.line}>
      NO CONNECTION
    </Text>
  );
}

function CallStatus(props: CallProps & { socket: SocketStatus }) {
  const { socket, connectionStatus, connectionObj, bannerStyle, children } = props;
  const { text, color } = getConnectionStatus(socket, connectionStatus, connectionObj);
  return (
    <>
      <View role="status" style={[styles.call, { backgroundColor: color }]}>
        <Text xClass="white">{text}</Text>
        {socket === 'reconnecting' && (
          <View style={styles.spinner}>
            <ActivityIndicator showLogo={false} size="small" color="white" />
          </View>
        )}
      </View>
      {children ? <View style={[styles.extra, bannerStyle]}>{children}</View> : null}
    </>
  );
}

const thin = { fontSize: 10, color: Theme.Colors.brand.error };
const overTop = { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 99, justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  line: { ...thin, padding: 3, backgroundColor: 'rgba(255, 255, 255, 0.8)' },
  slim: { ...thin, marginTop: -5, marginBottom: 10 },
  call: { ...overTop, flexDirection: 'row', alignItems: 'center', paddingVertical: 5 },
  spinner: { marginHorizontal: 10, transform: [{ scale: 0.7 }] },
  extra: { ...overTop, padding: 10, backgroundColor: '#5E5E5E' },
});
