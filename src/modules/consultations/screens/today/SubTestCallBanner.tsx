import Bluetooth from '@tabler/icons/outline/bluetooth-off.svg';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { DashDivider } from '@/components/widgets/dividers/DashDivider';
import { useIsAppActive } from '@/core/hooks/appState';
import { EMPTY_VALUES } from '@/core/values';
import { isCancelledOrMoved } from '@/modules/appointments/groups/stages';
import { checkPermission, openSettings, requestPermission } from '@/platform/device/permissions';
import type { PermissionStatus } from '@/platform/device/permissions.types';

import { TestCallBanner } from '../../components/TestCallBanner';
import type { Consultation } from '../../types';

const { purple } = Theme.Colors.brand;
const passOver = EMPTY_VALUES.emptyFunction;

/** Helps to get the phone ready for the doctor's call. */
export function SubTestCallBanner(visit: Consultation) {
  if (!visit.virtualconsult || isCancelledOrMoved(visit)) return null;
  return (
    <View style={styles.block}>
      <DashDivider />
      <TestCallBanner>
        <BluetoothPermission />
      </TestCallBanner>
    </View>
  );
}

/** Only Android 12 and later have this permission; everywhere else it counts as granted. */
export function BluetoothPermission() {
  const [found, setFound] = useState<PermissionStatus>('granted');
  const [hardBlocked, setHardBlocked] = useState(false);
  const isActive = useIsAppActive();
  // It may have been granted in the phone's settings.
  useEffect(() => void checkPermission('bluetooth').then(setFound, passOver), [isActive]);

  async function ask() {
    if (hardBlocked) return openSettings();
    const answer = await requestPermission('bluetooth');
    setFound(answer);
    return setHardBlocked(answer === 'blocked');
  }

  if (found !== 'blocked' && found !== 'denied') return null;
  return (
    <ShadowPanel style={styles.panel} onPress={() => ask().catch(passOver)}>
      <Bluetooth aria-hidden width={28} height={28} color={purple} />
      <View>
        <Text xClass={['Body1', 'bold', 'purple']}>Bluetooth is disabled</Text>
        <Text xClass="Body3" style={styles.faint}>
          May affect calls; optional
        </Text>
      </View>
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  block: { gap: 20, marginTop: 10 },
  panel: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    marginBottom: 20,
    boxShadow: `0px 0px 15px ${purple}40`,
  },
  faint: { opacity: 0.6 },
});
