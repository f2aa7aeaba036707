import { useNavigation } from '@react-navigation/native';
import Bell from 'fluentui-emoji/icons/flat/bell.svg';
import { useCallback, useEffect, useState } from 'react';

import { Text } from '@/components/text/StyledText';
import { useOnForeground } from '@/core/hooks/appState';
import { EMPTY_VALUES } from '@/core/values';
import { requestPermission } from '@/platform/device/permissions';
import { getPushPermission } from '@/platform/notifications/push';

import { NoticePanel } from './NoticePanel';

export function NotificationPermission() {
  const navigation = useNavigation();
  if (useIsPermitted()) return null;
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

/** Asks for the permission once if it is missing, and looks again when the patient is back from the settings. */
function useIsPermitted() {
  const [isPermitted, setIsPermitted] = useState(true);
  const check = useCallback(async () => {
    const isGranted = (await getPushPermission()) > 0;
    setIsPermitted(isGranted);
    return isGranted;
  }, []);

  useEffect(() => {
    check()
      .then((isGranted) => isGranted || requestPermission('notifications').then(check))
      .catch(EMPTY_VALUES.emptyFunction);
  }, [check]);
  useOnForeground(() => check().catch(EMPTY_VALUES.emptyFunction));
  return isPermitted;
}
