import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { Avatar, type AvatarProps } from '@/components/widgets/avatars/Avatar';

type Person = AvatarProps['avatarUser'];

type Props = {
  bottomUser: Person;
  topUser: Person;
  style?: StyleProp<ViewStyle>;
  bottomAvatarStyle?: StyleProp<ViewStyle>;
  topAvatarStyle?: StyleProp<ViewStyle>;
};

/** Two people in one picture, the second one in front. */
export const StackedProfilePicture = ({ bottomUser, topUser, style, bottomAvatarStyle, topAvatarStyle }: Props) => (
  <View style={[styles.box, style]}>
    <Avatar avatarUser={bottomUser} size={40} avatarStyle={[styles.behind, bottomAvatarStyle]} />
    <Avatar avatarUser={topUser} size={50} avatarStyle={[styles.front, topAvatarStyle]} />
  </View>
);

const styles = StyleSheet.create({
  box: { alignItems: 'flex-end', justifyContent: 'flex-end', width: 65, height: 70 },
  behind: { position: 'absolute', top: 0, left: 0 },
  front: { borderWidth: 2, borderColor: Theme.Colors.brand.white },
});
