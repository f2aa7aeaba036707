import { FlatList, StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { navigationRef } from '@/core/navigation/references';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { Debug } from '@/core/slices/debug';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';

import { confirmDisablingDebugFeature } from './confirmDisablingDebugFeature';
import { EventEntry } from './EventEntry';

const title = 'Google Analytics Log Events';
const disableWarning = 'This action will disable and reset tracking of logged events sent to analytics';

const setTracking = (isEnabled: boolean) => store.dispatch(Debug.toggleLogEvents(isEnabled));

const disableTracking = () => {
  setTracking(false);
  navigationRef.goBack();
};

/** Lists the events that the app sends to analytics, newest first. */
export function Screen__LogEvents() {
  const eventLog = useAppSelector((state) => state.Debug.debugFeatures.LogEvents);
  if (!eventLog?.enabled) {
    return (
      <PlainScreen title={title} disableScroll>
        <View style={styles.centred}>
          <Text xClass="textCenter">Tracking of log events is currently disabled</Text>
          <Button xClass="btn004Blue" title="Enable Tracking" onPress={() => setTracking(true)} />
        </View>
      </PlainScreen>
    );
  }
  const buttons = (
    <BottomButton
      primaryTitle="Reset"
      primaryDisabled={!eventLog.events.length}
      onPressPrimary={() => store.dispatch(Debug.resetLogEvents())}
      secondaryTitle="Disable Tracking"
      onPressSecondary={() => confirmDisablingDebugFeature({ warning: disableWarning, onConfirm: disableTracking })}
    />
  );
  return (
    <PlainScreen title={title} useCardish disableScroll lastComponent={buttons} lastComponentFloating={false}>
      <FlatList
        data={eventLog.events}
        // Count from the oldest event, so that new events don't change the keys of the others.
        keyExtractor={(_, index) => String(eventLog.events.length - index)}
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
