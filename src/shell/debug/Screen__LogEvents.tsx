import { FlatList, StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { navigationRef } from '@/core/navigation/references';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { Debug } from '@/core/slices/debug';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

import { askToDisable } from './askToDisable';
import { EventEntry } from './EventEntry';

const title = 'Google Analytics Log Events';
const warning = 'This action will disable and reset tracking of logged events sent to analytics';

const track = (enabled: boolean) => store.dispatch(Debug.toggleLogEvents(enabled));

const disable = () => {
  track(false);
  navigationRef.goBack();
};

/** The analytics events as they are sent, the newest first. */
export function Screen__LogEvents() {
  const log = useAppSelector((state) => state.Debug.debugFeatures.LogEvents);
  if (!log?.enabled) {
    return (
      <PlainScreen title={title} disableScroll>
        <View style={styles.centred}>
          <Text xClass="textCenter">Tracking of log events is currently disabled</Text>
          <Button xClass="btn004Blue" title="Enable Tracking" onPress={() => track(true)} />
        </View>
      </PlainScreen>
    );
  }
  const buttons = (
    <BottomButton
      primaryTitle="Reset"
      primaryDisabled={!log.events.length}
      onPressPrimary={() => store.dispatch(Debug.resetLogEvents())}
      secondaryTitle="Disable Tracking"
      onPressSecondary={() => askToDisable(warning, disable)}
    />
  );
  return (
    <PlainScreen title={title} useCardish disableScroll lastComponent={buttons} lastComponentFloating={false}>
      <FlatList
        data={log.events}
        // Counted from the oldest, so that a new event leaves the others as they are.
        keyExtractor={(_, index) => String(log.events.length - index)}
        renderItem={({ item }) => <EventEntry event={item} />}
        ListEmptyComponent={<Text xClass="textCenter">Logged Events will appear here</Text>}
        contentContainerStyle={styles.list}
      />
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 20 },
  list: { padding: 20, gap: 20 },
});
