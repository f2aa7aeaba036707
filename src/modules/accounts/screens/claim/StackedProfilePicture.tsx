import { StyleSheet, View } from 'react-native';

import { Theme } from '@/components/theme/Theme';
import { Avatar, type AvatarProps } from '@/components/widgets/Avatar';

type Person = AvatarProps['avatarUser'];

/** Two people in one picture, the second one in front. */
export const StackedProfilePicture = ({ bottomUser, topUser }: { bottomUser: Person; topUser: Person }) => (
  <View style={styles.box}>
    <Avatar avatarUser={bottomUser} size={40} avatarStyle={styles.behind} />
    <Avatar avatarUser={topUser} size={50} avatarStyle={styles.front} />
  </View>
);

const styles = StyleSheet.create({
  box: { alignItems: 'flex-end', justifyContent: 'flex-end', width: 65, height: 70 },
  behind: { position: 'absolute', top: 0, left: 0 },
  front: { borderWidth: 2, borderColor: Theme.Colors.brand.white },
});
