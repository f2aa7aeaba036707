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
  const { doctors, hasSavedDoctors, isBusy, hasFailed, refresh } = useSavedDoctors();

  const renderContent = () => {
    if (doctors.length) {
      const listHeader = (
        <View style={styles.listHeader}>
          <TopBarBuffer />
          {hasFailed && <LoadErrorLine contentName="The latest schedules" onRetry={refresh} />}
        </View>
      );
      return <DoctorCardList doctors={doctors} _referrer="SavedDoctors" ListHeaderComponent={listHeader} />;
    }
    if (isBusy) return <Notice text="Fetching..." />;
    // The request has failed, or the directory has returned none of the saved doctors.
    if (hasSavedDoctors) return <Notice text="Unknown error occurred." buttonTitle="Retry" onPress={refresh} />;
    const openSearch = () => navigation.navigate(ScreenNames.DoctorSearch);
    return <Notice text="You have no saved doctors!" buttonTitle="Search Doctors" onPress={openSearch} />;
  };
  return (
    <PlainScreen ready disableScroll title="Saved Doctors">
      {renderContent()}
    </PlainScreen>
  );
}

type NoticeProps = { text: string; buttonTitle?: string; onPress?: () => void };

function Notice({ text, buttonTitle, onPress }: NoticeProps) {
  return (
    <View style={styles.notice}>
      <Text xClass={['Title1', 'textCenter']}>{text}</Text>
      {buttonTitle ? <Button xClass="btn004Blue" title={buttonTitle} onPress={onPress} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  listHeader: { paddingHorizontal: 20, paddingBottom: 15 },
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 20, padding: 20 },
});
