import DropOfBlood from 'fluentui-emoji/icons/flat/drop-of-blood.svg';
import Stethoscope from 'fluentui-emoji/icons/flat/stethoscope.svg';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { logEvent } from '@/core/logging/logging';
import { openDudezeForm } from '@/modules/modals/advertisement/openDudezeForm';

import { DefaultBubble } from '../kit/DefaultBubble';
import type { BubbleProps } from '../kit/types';
import { getMessageText } from './parts';

const analyticsSource = 'ChatBubble';

export function BubbleAdvertisement(props: BubbleProps) {
  useEffect(() => logEvent('Advertisement__View')({ id: 'dudeze_1', source: analyticsSource }), []);
  return (
    <DefaultBubble {...props} text={getMessageText(props.currentMessage)}>
      <Touchable onPress={() => openDudezeForm(analyticsSource)} style={styles.area}>
        <ColorIllustration picture={Stethoscope} badge={DropOfBlood} size={200} />
        <View style={styles.button}>
          <Text xClass={['Title4', 'white']}>Learn More</Text>
        </View>
      </Touchable>
    </DefaultBubble>
  );
}

const styles = StyleSheet.create({
  area: { alignItems: 'center', gap: 10, paddingTop: 5 },
  button: {
    alignSelf: 'stretch',
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 18,
    backgroundColor: Theme.Colors.brand.primary,
  },
});
