import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { Avatar, type AvatarProps } from '@/components/widgets/avatars/Avatar';

type AvatarUser = AvatarProps['avatarUser'];

type Props = {
  bottomUser: AvatarUser;
  topUser: AvatarUser;
  style?: StyleProp<ViewStyle>;
  bottomAvatarStyle?: StyleProp<ViewStyle>;
  topAvatarStyle?: StyleProp<ViewStyle>;
};

export const StackedProfilePicture = ({ bottomUser, topUser, style, bottomAvatarStyle, topAvatarStyle }: Props) => (
  <View style={[styles.container, style]}>
    <Avatar avatarUser={bottomUser} size={40} avatarStyle={[styles.bottomAvatar, bottomAvatarStyle]} />
    <Avatar avatarUser={topUser} size={50} avatarStyle={[styles.topAvatar, topAvatarStyle]} />
  </View>
);

const styles = StyleSheet.create({
  container: { alignItems: 'flex-end', justifyContent: 'flex-end', width: 65, height: 70 },
  bottomAvatar: { position: 'absolute', top: 0, left: 0 },
  topAvatar: { borderWidth: 2, borderColor: Theme.Colors.brand.white },
});
