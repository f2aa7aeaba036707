/*
 * Shows the specialties as a grid of tiles, each with the doctors known for it. `useODSpecialties`
 * supplies the sorted specialties and, keyed by `odBookingID`, the state of their doctor requests,
 * which is spread into the tiles as props. `getODDoctors` renews that state on focus, on pulling
 * down and on retry.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { GridComponent } from '@/components/layout/GridComponent';
import { calculateMaxColumns } from '@/components/layout/tileWidths';
import { Text } from '@/components/text/StyledText';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { DirectoryScreenNames } from '@/core/screenNames';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { useODSpecialties } from '../../available/useODSpecialties';
import { SpecialtyTile } from './SpecialtyTile';

export function OnDemandSpecialties() {
  const { ODSpecialtiesSorted, ODCategoriesData, getODDoctors } = useODSpecialties();
  // A failure counts only if that specialty has no earlier result. `{ hasFailed: true }` raises
  // the error, but with a `lastFetch` as well it does not, because the tile can still show the
  // previous doctors. One such specialty is enough.
  const areDoctorsMissing = Object.values(ODCategoriesData).some(
    (specialty) => specialty?.hasFailed && !specialty.lastFetch,
  );
  const isScreenFocused = useIsFocused();
  // Coming back from another screen loads the doctors again, since focus changes to true.
  // `getODDoctors` is a dependency too, so it must keep its identity between renders; otherwise
  // each render would start another load.
  useEffect(() => {
    if (isScreenFocused) getODDoctors();
  }, [isScreenFocused, getODDoctors]);

  // A specialty without an entry in `ODCategoriesData` spreads undefined, which adds no props. Its
  // tile then shows a spinner.
  return (
    <PlainScreen title="Doctors Available Now" topBarType="default" disableScroll ready>
      {/* `refreshing` is always false, because the tiles show spinners themselves. */}
      <ScrollView
        tabIndex={0}
        refreshControl={<RefreshControl refreshing={false} onRefresh={getODDoctors} />}
        contentContainerStyle={styles.content}
      >
        {areDoctorsMissing && (
          <View>
            <LoadingOrError contentName="The doctors" hasFailed onRetry={getODDoctors} />
          </View>
        )}
        {!ODSpecialtiesSorted.length && <NoDoctorsMessage />}
        <GridComponent getColumnCount={(width) => calculateMaxColumns(width).maxColumns}>
          {ODSpecialtiesSorted.map((specialty) => (
            <SpecialtyTile key={specialty.id} specialty={specialty} {...ODCategoriesData[specialty.odBookingID]} />
          ))}
        </GridComponent>
      </ScrollView>
    </PlainScreen>
  );
}

/**
 * Appears only when there are no specialties at all. A specialty without doctors keeps its tile,
 * which says so itself.
 */
function NoDoctorsMessage() {
  const navigation = useNavigation();
  return (
    <View style={styles.empty}>
      <Text xClass={['Title1', 'textCenter']}>No doctors to show right now.</Text>
      <Button
        xClass="btn004Blue"
        title="Search Doctors"
        onPress={() => navigation.navigate(DirectoryScreenNames.DoctorSearch)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, padding: 20 },
  empty: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 20 },
});
