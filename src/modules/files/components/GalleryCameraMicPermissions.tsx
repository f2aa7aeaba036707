/*
 * Asks for camera, microphone and photo access when the component mounts and keeps the combined
 * answer as one boolean. After the dialogs have been answered, each return to the foreground
 * checks the status again without asking, which picks up changes made in the phone's settings.
 * Every change of the answer goes to the parent, and a denial also shows the note.
 */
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

const returnFalse = () => false;

export const openPermissionSettings = () => void openSettings().catch(returnFalse);

async function requestPermissions(): Promise<boolean> {
  // A rejected request counts as a denial, so the photo request below still runs.
  const canUseCameraAndMic = await getCameraAndMicPermissions().then(Boolean, returnFalse);
  const canAccessPhotos = await getPhotosPermissionsAndBool().catch(returnFalse);
  return canUseCameraAndMic && canAccessPhotos;
}

async function checkPermissions(): Promise<boolean> {
  const canUseCameraAndMic = await getCameraAndMicPermissionsStatusBool();
  // Photo access is only checked if camera and microphone access is granted, because one denial
  // already decides the result.
  return canUseCameraAndMic && (await getPhotosPermissionsStatusBool());
}

/** Requests the permissions for uploads. If one is denied, shows a note that opens the phone's settings. */
export function GalleryCameraMicPermissions(props: { onPermissionChange?: (isGranted: boolean) => void }) {
  // Undefined until the patient has answered the permission dialogs.
  const [hasPermissions, setHasPermissions] = useState<boolean>();
  const hasAnsweredDialogs = hasPermissions !== undefined;
  useEffect(() => {
    void requestPermissions().then(setHasPermissions);
  }, []);
  useOnForeground(() => {
    // The app also returns to the foreground after each permission dialog, so wait until the patient has answered all
    // dialogs.
    if (hasAnsweredDialogs) void checkPermissions().catch(returnFalse).then(setHasPermissions);
  });

  // The effect event calls the parent's latest callback, so a new callback function doesn't run
  // the effect below again.
  const notifyParent = useEffectEvent((isGranted: boolean) => props.onPermissionChange?.(isGranted));
  useEffect(() => {
    // The parent hears nothing before the first answer. A later check with the same result doesn't
    // notify it again, because the state stays equal.
    if (hasPermissions !== undefined) notifyParent(hasPermissions);
  }, [hasPermissions]);

  // The note stays hidden while the answer is still undefined, so it doesn't appear behind the
  // permission dialogs.
  const shouldShowNote = hasPermissions === false;
  if (!shouldShowNote) return null;
  return (
    <Touchable onPress={openPermissionSettings} style={styles.container}>
      <Note componentStyle={styles.note}>
        <Text xClass={['Body3', 'textCenter']}>
          Gallery, Camera, and Microphone access is required to upload images from the device.{'\n\n'}
          <Text xClass={['Hyperlink3', 'dodgerblue']}>Press here to manage your permissions</Text>
        </Text>
      </Note>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  container: { marginHorizontal: 20, marginVertical: 10 },
  note: { padding: 15, borderRadius: 10, backgroundColor: Theme.Colors.brand.background },
});
