/*
 * Shows a single caller with a choice between declining and answering. The caller's data, the
 * label and both handlers come in as props, and a press goes straight to the matching handler.
 * Nothing is kept here, so the view changes only when its parent renders it differently or removes
 * it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { Language } from '@/texts/Language';

import { CallSign } from '../CallSign';
import type { Caller } from './useCallers';
import { Vibrating } from './Vibrating';

/**
 * `name` and `avatar` of the `doctor` are used, but not `subtitle`. All fields of `Caller` are
 * optional, so a missing name leaves an empty heading.
 */
type Props = { doctor: Caller; label?: string; onAnswer(): void; onDecline(): void };

export function SingleCall({ doctor, label, onAnswer, onDecline }: Props) {
  return (
    <View style={styles.page}>
      <Text xClass={['Body1', 'white', 'textCenter']}>{label}</Text>
      <View style={styles.caller}>
        <DoctorAvatar noBorder avatar_url={doctor.avatar} style={styles.picture} />
        <Text role="heading" xClass={['_headerBold', 'white', 'textCenter']}>
          {doctor.name}
        </Text>
        <Text xClass={['Body1', 'white']}>is calling...</Text>
      </View>
      <View style={styles.choices}>
        <Choice title={Language.get('txt899')} onPress={onDecline}>
          <CallSign size={68} endsCall />
        </Choice>
        <Choice title={Language.get('txt900')} onPress={onAnswer}>
          <Vibrating>
            <CallSign size={68} color={Theme.Colors.brand.mountainGreen} />
          </Vibrating>
        </Choice>
      </View>
    </View>
  );
}

/**
 * `children` is the sign above the title. It lies inside the `Touchable`, so the animated sign
 * responds to a press as well.
 */
function Choice({ title, onPress, children }: { title: string; onPress(): void; children: ReactNode }) {
  return (
    <Touchable onPress={onPress} style={styles.choice}>
      {children}
      <Text xClass={['Body1', 'white']}>{title}</Text>
    </Touchable>
  );
}

/**
 * `caller` takes all the height that the label and the choices leave over, which keeps the choices
 * at the bottom. The picture's margin adds to the gap: 16 + 8 puts 24 between the picture and the
 * name.
 */
const styles = StyleSheet.create({
  page: { flex: 1, paddingHorizontal: 20, paddingTop: 30, paddingBottom: 60 },
  caller: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8 },
  picture: { width: 150, height: 150, marginBottom: 16 },
  choices: { flexDirection: 'row', justifyContent: 'space-around' },
  choice: { alignItems: 'center', gap: 10 },
});
