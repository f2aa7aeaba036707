import { useNavigation } from '@react-navigation/native';
import Bell from 'fluentui-emoji/icons/flat/bell.svg';
import { useCallback, useEffect, useState } from 'react';

import { Text } from '@/components/text/StyledText';
import { useOnForeground } from '@/core/hooks/appState';
import { EMPTY_VALUES } from '@/core/values';
import { requestPermission } from '@/platform/device/permissions';
import { getPushPermission } from '@/platform/notifications/push';

import { NoticePanel } from './NoticePanel';

/** A notice for patients who have disabled notifications. */
export function NotificationPermission() {
  const navigation = useNavigation();
  const areNotificationsAllowed = useNotificationPermission();
  if (areNotificationsAllowed) return null;
  return (
    <NoticePanel
      picture={<Bell width={36} height={36} />}
      onPress={() => navigation.navigate('Modal__PushNotificationsEnable')}
    >
      <Text xClass={['Body1', 'bold', 'carrotOrange']}>Notifications are disabled</Text>
      <Text xClass="Body3" style={{ opacity: 0.6 }}>
        Affects updates & communication
      </Text>
    </NoticePanel>
  );
}

/**
 * Returns whether notifications are allowed. If the permission is missing, requests it once. Checks the permission
 * again when the patient returns to the app, for example from the phone's settings.
 */
function useNotificationPermission(): boolean {
  const [areNotificationsAllowed, setAreNotificationsAllowed] = useState(true);
  const checkPermission = useCallback(async () => {
    const permissionLevel = await getPushPermission();
    const isGranted = permissionLevel > 0;
    setAreNotificationsAllowed(isGranted);
    return isGranted;
  }, []);

  useEffect(() => {
    const requestIfMissing = async () => {
      const isGranted = await checkPermission();
      if (isGranted) return;
      await requestPermission('notifications');
      await checkPermission();
    };
    requestIfMissing().catch(EMPTY_VALUES.emptyFunction);
  }, [checkPermission]);
  useOnForeground(() => checkPermission().catch(EMPTY_VALUES.emptyFunction));
  return areNotificationsAllowed;
}
