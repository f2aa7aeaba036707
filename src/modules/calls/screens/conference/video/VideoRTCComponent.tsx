import { useEffect } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { SnapArea } from '@/components/layout/SnapArea';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Viewfinder } from '@/platform/pictures/Viewfinder';

import { patientID } from '../../../constants';
import { useRTCSelector } from '../../../videoCall/contexts';
import { hasOtherParticipants } from '../../../videoCall/state';
import { FooterV2 } from '../controls/FooterV2';
import { Header } from '../controls/Header';
import { TooltipTarget } from '../walkthrough/Tooltip';
import { ParticipantVideo } from './ParticipantView';
import { RemoteParticipants } from './RemoteParticipants';

/** The videos of a call, between its header and its buttons. */
export function VideoRTCComponent() {
  const testMode = useRTCSelector((state) => state.testMode);
  const isVideoEnabled = useRTCSelector((state) => state.isVideoEnabled);
  const isConnected = useRTCSelector((state) => state.connectionState === 'CONNECTED');
  const isGroupCall = useRTCSelector(hasOtherParticipants);
  // A group call already shows the patient in the grid.
  const isThumbnailVisible = isConnected && isVideoEnabled && !isGroupCall;
  useEffect(() => Keyboard.dismiss(), []);

  return (
    <View style={styles.screen}>
      <Header />
      <View style={styles.videos}>
        {isConnected && <RemoteParticipants />}
        {testMode && <Text xClass={['_titleBold', 'white', 'textCenter']}>This is a test call</Text>}
        {testMode && isVideoEnabled && <LocalViewDebug />}
        {isThumbnailVisible && (
          <View style={styles.thumbnailArea}>
            <SnapArea>
              <View style={styles.thumbnail}>
                <ParticipantVideo identity={patientID} layout="thumbnail" style={StyleSheet.absoluteFill} />
              </View>
            </SnapArea>
          </View>
        )}
      </View>
      <FooterV2 />
    </View>
  );
}

/** The patient's video in a test call, directly from the camera. */
function LocalViewDebug() {
  const isFrontCamera = useRTCSelector((state) => state.isCameraFrontFacing);
  return (
    <View style={styles.testThumbnail}>
      <TooltipTarget id="videocall__camera">
        <View style={styles.thumbnail}>
          <Viewfinder facing={isFrontCamera ? 'front' : 'back'} />
        </View>
      </TooltipTarget>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.Colors.brand.gray900 },
  videos: { flex: 1, justifyContent: 'center', overflow: 'hidden' },
  // The patient can move the thumbnail within this area.
  thumbnailArea: { ...StyleSheet.absoluteFill, padding: 20, pointerEvents: 'box-none' },
  testThumbnail: { position: 'absolute', right: 20, bottom: 20 },
  thumbnail: {
    width: 90,
    height: 150,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: Theme.Colors.brand.gray100,
  },
});
