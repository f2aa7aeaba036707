import type { ComponentType } from 'react';
import { StyleSheet } from 'react-native';
import type { SvgProps } from 'react-native-svg';

import { Button } from '@/components/buttons/Button';
import { Theme } from '@/components/theme/Theme';

type Props = { icon: ComponentType<SvgProps>; title: string; onPress: () => void };

export const IconButton = ({ icon: Icon, title, onPress }: Props) => (
  <Button
    title={title}
    xClass="btn003Secondary"
    headChildren={<Icon width={14} height={14} color={Theme.Colors.brand.gray900} />}
    onPress={onPress}
    style={styles.button}
  />
);

const styles = StyleSheet.create({
  button: { flexDirection: 'row', gap: 4, minWidth: 0, paddingHorizontal: 10, alignSelf: 'center' },
});
