import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { GridComponent } from '@/components/layout/GridComponent';
import { calculateMaxColumns } from '@/components/layout/tileWidths';
import { Text } from '@/components/text/StyledText';
import { NotLoaded } from '@/components/widgets/notes/NotLoaded';
import { useInFront } from '@/core/hooks/useInFront';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { DirectoryScreenNames } from '@/core/screenNames';
import { RefreshControl } from '@/platform/views/RefreshControl';

import { useODSpecialties } from '../../available/useODSpecialties';
import { SpecialtyTile } from './SpecialtyTile';

/** One tile for each specialty, with the faces of its doctors who are available now. */
export function OnDemandSpecialties() {
  const { ODSpecialtiesSorted, ODCategoriesData, getODDoctors } = useODSpecialties();
  const isUnknown = Object.values(ODCategoriesData).some((one) => one?.hasFailed && !one.lastFetch);
  const isInFront = useInFront();
  useEffect(() => {
    if (isInFront) getODDoctors();
  }, [isInFront, getODDoctors]);

  return (
    <PlainScreen title="Doctors Available Now" topBarType="default" disableScroll ready>
      {/* The tiles have spinners of their own. */}
      <ScrollView
        tabIndex={0}
        refreshControl={<RefreshControl refreshing={false} onRefresh={getODDoctors} />}
        contentContainerStyle={styles.area}
      >
        {isUnknown && (
          <View>
            <NotLoaded what="The doctors" hasFailed onRetry={getODDoctors} />
          </View>
        )}
        {!ODSpecialtiesSorted.length && <NobodyAvailable />}
        <GridComponent columnsFor={(width) => calculateMaxColumns(width).maxColumns}>
          {ODSpecialtiesSorted.map((specialty) => (
            <SpecialtyTile key={specialty.id} specialty={specialty} {...ODCategoriesData[specialty.odBookingID]} />
          ))}
        </GridComponent>
      </ScrollView>
    </PlainScreen>
  );
}

function NobodyAvailable() {
  const navigation = useNavigation();
  return (
    <View style={styles.nobody}>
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
  area: { flexGrow: 1, padding: 20 },
  nobody: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 20 },
});
