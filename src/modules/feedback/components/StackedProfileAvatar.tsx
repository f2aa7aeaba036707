import { StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { Avatar } from '@/components/widgets/avatars/Avatar';

type User = { name?: string; avatar?: string | null };
type Props = { backgroundUser?: User; foregroundUser?: User; size?: number };

const shown = ({ name, avatar }: User = {}) => ({ name, profile_url: avatar });

/** A doctor's picture with the patient's smaller one before it. */
export function StackedProfileAvatar({ backgroundUser, foregroundUser, size = 58 }: Props) {
  return (
    <View style={{ width: size, height: size }}>
      <Avatar avatarUser={shown(backgroundUser)} size={(size * 48) / 58} avatarStyle={styles.ring} />
      <Avatar
        avatarUser={shown(foregroundUser)}
        size={(size * 36) / 58}
        textSize={10}
        avatarStyle={[styles.ring, styles.front]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  ring: { borderWidth: 1, borderColor: Theme.Colors.brand.gray100 },
  front: { position: 'absolute', right: 0, bottom: 0 },
});
