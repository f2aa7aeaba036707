/*
 * Shows a test call banner below a divider for a virtual consultation, and nests in it a panel
 * that appears while Bluetooth is denied or blocked. The permission state starts as granted, so
 * the panel stays hidden until a check reports otherwise. The check runs again whenever the app
 * becomes active or inactive. A press on the panel asks for the permission or opens the phone's
 * settings, depending on the answer to the last request.
 */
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
const ignoreError = EMPTY_VALUES.emptyFunction;

export function SubTestCallBanner(consultation: Consultation) {
  // `BluetoothPermission` isn't mounted in these cases, so the permission isn't even checked.
  if (!consultation.virtualconsult || isCancelledOrMoved(consultation)) return null;
  return (
    <View style={styles.container}>
      <DashDivider />
      <TestCallBanner>
        <BluetoothPermission />
      </TestCallBanner>
    </View>
  );
}

/** The Bluetooth permission only exists on Android 12 and later. On other phones, the permission counts as granted. */
export function BluetoothPermission() {
  const [permission, setPermission] = useState<PermissionStatus>('granted');
  // If the patient has blocked the permission, only the phone's settings can allow it.
  const [mustOpenSettings, setMustOpenSettings] = useState(false);
  const isAppActive = useIsAppActive();
  // Check again when the patient returns from the phone's settings.
  useEffect(() => {
    // A failed check keeps the last known permission. A check never sets `mustOpenSettings`, so
    // even if it finds the permission blocked, the first press still makes a request.
    checkPermission('bluetooth').then(setPermission, ignoreError);
  }, [isAppActive]);

  async function allowBluetooth() {
    if (mustOpenSettings) {
      // The result isn't read here: the effect above checks again once the app is active.
      await openSettings();
      return;
    }
    const newPermission = await requestPermission('bluetooth');
    setPermission(newPermission);
    // After "blocked" the next press opens the settings, while after "denied" it asks again.
    setMustOpenSettings(newPermission === 'blocked');
  }

  const isBluetoothDisabled = permission === 'blocked' || permission === 'denied';
  if (!isBluetoothDisabled) return null;
  return (
    <ShadowPanel style={styles.panel} onPress={() => allowBluetooth().catch(ignoreError)}>
      <Bluetooth aria-hidden width={28} height={28} color={purple} />
      <View>
        <Text xClass={['Body1', 'bold', 'purple']}>Bluetooth is disabled</Text>
        <Text xClass="Body3" style={styles.hint}>
          May affect calls; optional
        </Text>
      </View>
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  container: { gap: 20, marginTop: 10 },
  panel: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 10,
    marginBottom: 20,
    boxShadow: `0px 0px 15px ${purple}40`,
  },
  hint: { opacity: 0.6 },
});
