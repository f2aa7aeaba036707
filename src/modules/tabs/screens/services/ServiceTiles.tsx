import { CommonActions, useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useHasElapsed } from '@/core/hooks/timers';
import { logPress } from '@/core/logging/logging';
import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import { GridTile } from '@/modules/directory/components/tiles/GridTile';
import { DEFAULT_FILTER } from '@/modules/directory/filters';
import { openSearchResults } from '@/modules/directory/search/openSearchResults';
import { getReferenceData } from '@/modules/directory/service';
import type { ReferenceItem } from '@/modules/directory/types';
import { ModalCheckTrigger } from '@/modules/modals/instructions/ModalCheckTrigger';
import type { GuideParams } from '@/modules/modals/instructions/types';
import { AnalyticsScreenIDs, ServicesTilesAnalyticsIDs } from '@/modules/orders/servicesTab/constants';
import { getFinalServicesList } from '@/modules/orders/servicesTab/lists';
import type { ServiceTile } from '@/modules/orders/servicesTab/tiles';

/** The app's own services, and between them those for which the directory has doctors. */
export const ServiceTiles = memo(function ServiceTiles() {
  const services = useAppSelector((state) => state.Booking['doctor-services']) ?? [];
  // The pharmacy's tile follows this flag.
  useFeatureFlagSelector((flags) => flags.app_vxpharmacyv35);
  const hasPaused = useHasElapsed(400);
  useRead(() => getReferenceData(), [], { enabled: hasPaused && !services.length });

  return (
    <View style={styles.grid}>
      {getFinalServicesList(services.filter(({ onVXServices }) => onVXServices)).map((tile, index) => (
        <View key={tile.label} style={styles.cell}>
          {'service' in tile ? (
            <OwnTile tile={tile} index={index} />
          ) : (
            <GridTile
              {...{ index, label: tile.label, source: tile.source, containerStyle: styles.tile }}
              labelTextProps={twoLines}
              onPress={() => findDoctors(services.find(({ uri }) => uri === tile.uri) ?? tile)}
            />
          )}
        </View>
      ))}
    </View>
  );
});

const twoLines = { numberOfLines: 2 };

const countPress = (service = '') =>
  logPress(`${AnalyticsScreenIDs.ALL}_${ServicesTilesAnalyticsIDs[service] ?? service}`);

function findDoctors(service: ReferenceItem) {
  countPress(service.uri);
  openSearchResults({ ...DEFAULT_FILTER, serviceIds: [service] }, { searchText: service.name });
}

function OwnTile({ tile, index }: { tile: ServiceTile; index: number }) {
  const { service, screen, params, modalName, markerKey = '', hasBadge, ...look } = tile;
  const navigation = useNavigation();
  const isNew = useAppSelector((state) => !!hasBadge && !state.NewMarker.feature[markerKey]);
  const guide = modalName ? ({ ...params, __modifierKey: modalName.split('.')[1] } as GuideParams) : undefined;
  const open = () => {
    countPress(service);
    navigation.dispatch(CommonActions.navigate(screen, params));
  };
  return (
    <ModalCheckTrigger guide={guide}>
      <GridTile
        labelTextProps={twoLines}
        {...look}
        index={index}
        hasBadge={isNew}
        containerStyle={styles.tile}
        onPress={open}
      />
    </ModalCheckTrigger>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 15, paddingTop: 15 },
  cell: { width: '50%', flexDirection: 'row', padding: 5 },
  tile: { padding: 5 },
});
