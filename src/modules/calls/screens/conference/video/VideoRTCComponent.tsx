import { useEffect } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { SnapArea } from '@/components/layout/SnapArea';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Viewfinder } from '@/platform/pictures/Viewfinder';

import { patientID } from '../../../constants';
import { useRTCSelector } from '../../../layer/contexts';
import { hasOtherParticipants } from '../../../layer/state';
import { FooterV2 } from '../chrome/FooterV2';
import { Header } from '../chrome/Header';
import { TooltipTarget } from '../walkthrough/Tooltip';
import { ParticipantVideo } from './ParticipantView';
import { RemoteParticipants } from './RemoteParticipants';

/** The call between its header and its buttons. */
export function VideoRTCComponent() {
  const testMode = useRTCSelector((state) => state.testMode);
  const isVideoEnabled = useRTCSelector((state) => state.isVideoEnabled);
  const isConnected = useRTCSelector((state) => state.connectionState === 'CONNECTED');
  // Among three or more, the patient has a tile like the others.
  const isInGrid = useRTCSelector(hasOtherParticipants);
  useEffect(() => Keyboard.dismiss(), []);

  return (
    <View style={styles.screen}>
      <Header />
      <View style={styles.stage}>
        {isConnected && <RemoteParticipants />}
        {testMode && <Text xClass={['_titleBold', 'white', 'textCenter']}>This is a test call</Text>}
        {testMode && isVideoEnabled && <LocalViewDebug />}
        {isConnected && isVideoEnabled && !isInGrid && (
          <View style={styles.ownLayer}>
            <SnapArea>
              <View style={styles.smallVideo}>
                <ParticipantVideo identity={patientID} place="thumbnail" style={StyleSheet.absoluteFill} />
              </View>
            </SnapArea>
          </View>
        )}
      </View>
      <FooterV2 />
    </View>
  );
}

function LocalViewDebug() {
  const isFront = useRTCSelector((state) => state.isCameraFrontFacing);
  return (
    <View style={styles.corner}>
      <TooltipTarget id="videocall__camera">
        <View style={styles.smallVideo}>
          <Viewfinder facing={isFront ? 'front' : 'back'} />
        </View>
      </TooltipTarget>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.Colors.brand.gray900 },
  stage: { flex: 1, justifyContent: 'center', overflow: 'hidden' },
  ownLayer: { ...StyleSheet.absoluteFill, padding: 20, pointerEvents: 'box-none' },
  corner: { position: 'absolute', right: 20, bottom: 20 },
  smallVideo: {
    width: 90,
    height: 150,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: Theme.Colors.brand.gray100,
  },
});
