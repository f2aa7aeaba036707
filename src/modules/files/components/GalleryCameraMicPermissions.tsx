import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Note } from '@/components/widgets/notes/Note';
import { useOnForeground } from '@/core/hooks/appState';
import {
  getCameraAndMicPermissions,
  getCameraAndMicPermissionsStatusBool,
  getPhotosPermissionsAndBool,
  getPhotosPermissionsStatusBool,
} from '@/core/permissions';
import { openSettings } from '@/platform/device/permissions';

const no = () => false;

export const managePermissions = () => void openSettings().catch(no);

async function getPermissions(): Promise<boolean> {
  const hasCamera = await getCameraAndMicPermissions().then(Boolean, no);
  return (await getPhotosPermissionsAndBool().catch(no)) && hasCamera;
}

const getPermissionsStatus = async () =>
  (await getCameraAndMicPermissionsStatusBool()) && (await getPhotosPermissionsStatusBool());

/** Asks for camera, microphone and photos, and shows the way to the settings while one of them is refused. */
export function GalleryCameraMicPermissions(props: { onPermissionChange?: (isGranted: boolean) => void }) {
  const [isGranted, setIsGranted] = useState<boolean>();
  useEffect(() => void getPermissions().then(setIsGranted), []);
  useOnForeground(() => {
    // The system's own questions also send the app to the background.
    if (isGranted !== undefined) void getPermissionsStatus().catch(no).then(setIsGranted);
  });

  const tell = useEffectEvent((verdict: boolean) => props.onPermissionChange?.(verdict));
  useEffect(() => {
    if (isGranted !== undefined) tell(isGranted);
  }, [isGranted]);

  if (isGranted !== false) return null;
  return (
    <Touchable onPress={managePermissions} style={styles.notice}>
      <Note componentStyle={styles.box}>
        <Text xClass={['Body3', 'textCenter']}>
          Gallery, Camera, and Microphone access is required to upload images from the device.{'\n\n'}
          <Text xClass={['Hyperlink3', 'dodgerblue']}>Press here to manage your permissions</Text>
        </Text>
      </Note>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  notice: { marginHorizontal: 20, marginVertical: 10 },
  box: { padding: 15, borderRadius: 10, backgroundColor: Theme.Colors.brand.background },
});
