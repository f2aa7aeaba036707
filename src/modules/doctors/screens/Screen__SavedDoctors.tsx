import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';
import { LoadErrorLine } from '@/components/widgets/notes/LoadingOrError';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { TopBarBuffer } from '@/core/screen/TopBarBuffer';
import { ScreenNames } from '@/modules/directory/routeNames';

import { DoctorCardList } from '../components/DoctorCardList';
import { useSavedDoctors } from './useSavedDoctors';

export function Screen__SavedDoctors() {
  const navigation = useNavigation();
  const { hits, hasSaved, isBusy, hasFailed, refresh } = useSavedDoctors();

  const top = (
    <View style={styles.top}>
      <TopBarBuffer />
      {hasFailed && <LoadErrorLine contentName="The latest schedules" onRetry={refresh} />}
    </View>
  );
  const body = () => {
    if (hits.length) return <DoctorCardList hits={hits} _referrer="SavedDoctors" ListHeaderComponent={top} />;
    if (isBusy) return <Notice text="Fetching..." />;
    if (hasSaved) return <Notice text="Unknown error occurred." action="Retry" onPress={refresh} />;
    const search = () => navigation.navigate(ScreenNames.DoctorSearch);
    return <Notice text="You have no saved doctors!" action="Search Doctors" onPress={search} />;
  };
  return (
    <PlainScreen ready disableScroll title="Saved Doctors">
      {body()}
    </PlainScreen>
  );
}

function Notice({ text, action, onPress }: { text: string; action?: string; onPress?: () => void }) {
  return (
    <View style={styles.notice}>
      <Text xClass={['Title1', 'textCenter']}>{text}</Text>
      {action ? <Button xClass="btn004Blue" title={action} onPress={onPress} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  top: { paddingHorizontal: 20, paddingBottom: 15 },
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 20 },
});
