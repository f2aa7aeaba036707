import { CommonActions } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { ChevronRight } from '@/components/icons/ChevronRight';
import { Panel } from '@/components/layout/Panel';
import { Text } from '@/components/text/StyledText';
import type { RouteName } from '@/core/navigation/Route';
import { navigationRef } from '@/core/navigation/references';

type Props = { title: string; description?: string; route: RouteName; params?: object };

export const MenuRow = ({ title, description, route, params }: Props) => (
  <Panel onPress={() => navigationRef.dispatch(CommonActions.navigate(route, params))} style={styles.row}>
    <View style={styles.texts}>
      <Text xClass="Body2">{title}</Text>
      {description && <Text xClass={['Body3', 'gray400']}>{description}</Text>}
    </View>
    <ChevronRight />
  </Panel>
);

const styles = StyleSheet.create({
  row: { minHeight: 48, paddingHorizontal: 20 },
  texts: { flex: 1 },
});
