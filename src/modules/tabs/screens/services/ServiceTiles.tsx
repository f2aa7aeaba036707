import { CommonActions, useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { useFeatureFlagSelector } from '@/core/flags/useFeatureFlagSelector';
import { useHasElapsed } from '@/core/hooks/timers';
import { logPress } from '@/core/logging/logging';
import { useQuery } from '@/core/reading/useQuery';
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

const fetchDelayMs = 400;

/** The app's own services, such as the pharmacy, and the medical services for which the directory lists doctors. */
export const ServiceTiles = memo(function ServiceTiles() {
  const directoryServices = useAppSelector((state) => state.Booking['doctor-services']) ?? [];
  // `getFinalServicesList` reads this flag, so render the tiles again when the flag changes.
  useFeatureFlagSelector((flags) => flags.app_vxpharmacyv35);
  const isDelayOver = useHasElapsed(fetchDelayMs);
  useQuery(() => getReferenceData(), [], { enabled: isDelayOver && !directoryServices.length });

  const shownServices = directoryServices.filter(({ onVXServices }) => onVXServices);
  const tiles = getFinalServicesList(shownServices);
  return (
    <View style={styles.grid}>
      {tiles.map((tile, index) => (
        <View key={tile.label} style={styles.cell}>
          {'service' in tile ? (
            <AppServiceTile tile={tile} index={index} />
          ) : (
            <GridTile
              index={index}
              label={tile.label}
              source={tile.source}
              containerStyle={styles.tile}
              labelTextProps={twoLines}
              onPress={() => {
                // The search filter needs the service without the additional fields of its tile.
                const directoryService = directoryServices.find(({ uri }) => uri === tile.uri);
                searchDoctors(directoryService ?? tile);
              }}
            />
          )}
        </View>
      ))}
    </View>
  );
});

const twoLines = { numberOfLines: 2 };

const logTilePress = (serviceId = '') =>
  logPress(`${AnalyticsScreenIDs.ALL}_${ServicesTilesAnalyticsIDs[serviceId] ?? serviceId}`);

function searchDoctors(directoryService: ReferenceItem) {
  logTilePress(directoryService.uri);
  openSearchResults({ ...DEFAULT_FILTER, serviceIds: [directoryService] }, { searchText: directoryService.name });
}

/** Returns the route params of the guide that explains the service. Some services have no guide. */
function getGuideParams(modalName?: string, serviceParams?: object): GuideParams | undefined {
  if (!modalName) return undefined;
  // In "Modal__GenericInstructionModal.HomeServiceInstructions", the part after the dot is the guide.
  const [, guideKey] = modalName.split('.');
  // The guide opens the service after its last page, so it needs the params of the service.
  return { ...serviceParams, __modifierKey: guideKey } as GuideParams;
}

function AppServiceTile({ tile, index }: { tile: ServiceTile; index: number }) {
  const { service, screen: screenName, params, modalName, markerKey = '', hasBadge, ...tileProps } = tile;
  const navigation = useNavigation();
  const isFeatureNew = useAppSelector((state) => {
    const hasOpenedFeature = Boolean(state.NewMarker.feature[markerKey]);
    return !!hasBadge && !hasOpenedFeature;
  });
  const openService = () => {
    logTilePress(service);
    navigation.dispatch(CommonActions.navigate(screenName, params));
  };
  return (
    // Until the patient has seen the guide, a press opens the guide instead of the service.
    <ModalCheckTrigger guide={getGuideParams(modalName, params)}>
      <GridTile
        labelTextProps={twoLines}
        {...tileProps}
        index={index}
        hasBadge={isFeatureNew}
        containerStyle={styles.tile}
        onPress={openService}
      />
    </ModalCheckTrigger>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 15, paddingTop: 15 },
  cell: { width: '50%', flexDirection: 'row', padding: 5 },
  tile: { padding: 5 },
});
