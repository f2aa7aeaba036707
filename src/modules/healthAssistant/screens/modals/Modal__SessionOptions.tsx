/*
 * Shows the options of a conversation as a sheet at the bottom of the screen. It carries out none
 * of them: the choice is returned as route params to the screen that opened the menu, which then
 * acts on it.
 */
import ArrowBack from '@tabler/icons/outline/arrow-back-up.svg';
import CircleX from '@tabler/icons/outline/circle-x.svg';
import Refresh from '@tabler/icons/outline/refresh.svg';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Touchable } from '@/components/buttons/Touchable';
import { ModalWrapper } from '@/components/modal/ModalWrapper';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { ScreenProps } from '@/core/navigation/Route';
import { returnTo } from '@/core/navigation/returnTo';

import { BotSessionOptions } from '../../constants';
import { ScreenNames } from '../../routeNames';

/**
 * The order here is the order on the screen. `action` also serves as the React key, so its values
 * must differ.
 */
const sessionOptions = [
  { action: BotSessionOptions.SESSION_RESTART, title: 'Start a new conversation', Icon: Refresh },
  { action: BotSessionOptions.SESSION_END, title: 'End conversation', Icon: CircleX },
  { action: BotSessionOptions.SESSION_LEAVE, title: 'Leave conversation', Icon: ArrowBack },
];

export function Modal__SessionOptions({ route }: ScreenProps<'Modal__SessionOptions'>) {
  const { bottom: bottomInset } = useSafeAreaInsets();
  // The receiving screen recognises the result by `source` and decides by `action`, so both have
  // to be sent together.
  const selectOption = (action: number) =>
    returnTo(route.params?.prevRoute, { source: ScreenNames.SessionOptions, action });
  // The inset is added to the sheet's own padding to keep the last row clear of the system area:
  // an inset of 34 gives 44.
  return (
    <ModalWrapper label="Conversation options" containerProps={styles.container}>
      <View style={[styles.sheet, { paddingBottom: bottomInset + 10 }]}>
        {sessionOptions.map(({ action, title, Icon }) => (
          <Touchable key={action} onPress={() => selectOption(action)} style={styles.row}>
            <Icon aria-hidden width={24} height={24} color={Theme.Colors.brand.purple} />
            <Text xClass="Body1">{title}</Text>
          </Touchable>
        ))}
      </View>
    </ModalWrapper>
  );
}

/**
 * `flex-end` pushes the sheet to the lower edge of the full-height container.
 */
const styles = StyleSheet.create({
  container: { flex: 1, justifyContent: 'flex-end' },
  sheet: {
    paddingTop: 10,
    paddingHorizontal: 20,
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: 'white',
  },
  row: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderBottomWidth: 1,
    borderColor: '#F1F3F5',
  },
});
