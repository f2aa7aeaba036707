import { StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { Avatar } from '@/components/widgets/avatars/Avatar';

type User = { name?: string; avatar?: string | null };
type Props = { backgroundUser?: User; foregroundUser?: User; size?: number };

const defaultSize = 58;
const defaultBackgroundSize = 48;
const defaultForegroundSize = 36;

const createAvatarUser = ({ name, avatar }: User = {}) => ({ name, profile_url: avatar });

export function StackedProfileAvatar({ backgroundUser, foregroundUser, size = defaultSize }: Props) {
  const backgroundSize = (size * defaultBackgroundSize) / defaultSize;
  const foregroundSize = (size * defaultForegroundSize) / defaultSize;
  return (
    <View style={{ width: size, height: size }}>
      <Avatar avatarUser={createAvatarUser(backgroundUser)} size={backgroundSize} avatarStyle={styles.avatar} />
      <Avatar
        avatarUser={createAvatarUser(foregroundUser)}
        size={foregroundSize}
        textSize={10}
        avatarStyle={[styles.avatar, styles.foreground]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  avatar: { borderWidth: 1, borderColor: Theme.Colors.brand.gray100 },
  foreground: { position: 'absolute', right: 0, bottom: 0 },
});
