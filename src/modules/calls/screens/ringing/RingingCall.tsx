/*
 * Draws one ringing call: an optional label on top, the doctor in the middle, and the buttons to
 * decline or answer at the bottom. It holds no state and plays no sound, so the real call and the
 * test call can share it and each supply their own handlers. What happens after a press is up to
 * the parent.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { Language } from '@/texts/Language';

import { CallIcon } from '../CallIcon';
import type { CallAvatar } from './useCallAvatars';
import { Vibrating } from './Vibrating';

type Props = {
  doctor: CallAvatar;
  /**
   * `TestCall` uses it to say that the call isn't real. Without it, the text element is still
   * rendered, but empty.
   */
  label?: string;
  onAnswer(): void;
  onDecline(): void;
};

export function RingingCall({ doctor, label, onAnswer, onDecline }: Props) {
  // Both texts are looked up on each render. Constants at module level would keep the texts from
  // the moment the module was loaded.
  const declineText = Language.get('txt899');
  const answerText = Language.get('txt900');
  return (
    <View style={styles.page}>
      <Text xClass={['Body1', 'white', 'textCenter']}>{label}</Text>
      <View style={styles.doctor}>
        <DoctorAvatar noBorder avatar_url={doctor.avatar} style={styles.picture} />
        <Text role="heading" xClass={['_headerBold', 'white', 'textCenter']}>
          {doctor.name}
        </Text>
        <Text xClass={['Body1', 'white']}>is calling...</Text>
      </View>
      <View style={styles.buttons}>
        <CallButton title={declineText} onPress={onDecline}>
          <CallIcon size={68} isHangUp />
        </CallButton>
        <CallButton title={answerText} onPress={onAnswer}>
          <Vibrating>
            <CallIcon size={68} color={Theme.Colors.brand.mountainGreen} />
          </Vibrating>
        </CallButton>
      </View>
    </View>
  );
}

/**
 * The icon and its title share one touch area, so a press on either counts. `Vibrating` wraps only
 * the icon, which keeps the title still and readable.
 */
function CallButton({ title, onPress, children }: { title: string; onPress(): void; children: ReactNode }) {
  return (
    <Touchable onPress={onPress} style={styles.button}>
      {children}
      <Text xClass={['Body1', 'white']}>{title}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 20, paddingTop: 30, paddingBottom: 60 },
  doctor: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8 },
  picture: { width: 150, height: 150, marginBottom: 16 },
  buttons: { flexDirection: 'row', justifyContent: 'space-around' },
  button: { alignItems: 'center', gap: 10 },
});
