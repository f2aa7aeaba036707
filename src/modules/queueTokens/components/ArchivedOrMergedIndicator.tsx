import { useNavigation } from '@react-navigation/native';
import { StyleSheet } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { LineIcon } from '@/components/icons/LineIcon';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

import { ScreenNames } from '../constants';

type Props = { merged?: boolean; textString?: string };

const warningIconPath = 'M12 3.5 21.5 20h-19zM12 10v4.5M12 17v.2';

/**
 * Shows that the clinic has archived a patient record (a patient's data at one doctor) or merged it into another
 * record. A press opens the list of all archived and merged records.
 */
export function ArchivedOrMergedIndicator({
  merged: isArchivedOrMerged,
  textString: message = 'This profile is archived or merged',
}: Props) {
  const navigation = useNavigation();
  if (!isArchivedOrMerged) return null;
  return (
    <Touchable role="link" onPress={() => navigation.navigate(ScreenNames.ArchivedMergedTokens)} style={styles.row}>
      <LineIcon
        path={warningIconPath}
        width={16}
        height={16}
        fill={Theme.Colors.DateColors.pending}
        style={{ flexShrink: 0 }}
      />
      <Text xClass={['small', 'medium', 'flexShrink']}>{message}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Theme.Spacing.SMALL, minHeight: 44 },
});
