import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { uuid } from '@/core/uuid';
import { partnerImages } from '@/modules/orders/partners/logos';
import { returnSelectorResult } from '@/modules/selectors/returnSelectorResult';
import { ScreenNames } from '@/modules/viewers/routeNames';
import type { MapViewerParams, MapViewerSettingsFactory } from '@/modules/viewers/types';
import { systemName } from '@/platform/device/device';
import { openLink } from '@/platform/web/links';

import { getFinalHPBranchName } from '../branchName';

/** The settings with which the map viewer shows a branch of the partner laboratory. */
export const HPBranchMapViewerInfo: MapViewerSettingsFactory = (params) => ({
  tailType: 'share',
  tailOnPress: () => openInMaps(params),
  lastComponent: <HPBranchInfoLastComponent {...params} />,
});

function openInMaps({ data: branch = {} }: MapViewerParams) {
  const encodedName = encodeURIComponent(getFinalHPBranchName(branch.branchName));
  // `encodeURIComponent` keeps parentheses, but a "geo:" URL uses them around the name.
  const escapedName = encodedName.replaceAll('(', '%28').replaceAll(')', '%29');
  const coordinates = `${Number(branch.latitude) || 0},${Number(branch.longitude) || 0}`;
  const appleMapsURL = `maps://0,0?q=${escapedName}@${coordinates}`;
  const geoURL = `geo:0,0?q=${coordinates}(${escapedName})`;
  openLink(systemName === 'ios' ? appleMapsURL : geoURL).catch(() => {});
}

function HPBranchInfoLastComponent({ data: branch = {}, viewOnly, ...returnTarget }: MapViewerParams) {
  const selectBranch = () => {
    // Without a param name, the result's fields could replace other route params. A random name avoids this.
    const resultParamName = returnTarget.__sourceRequest || uuid();
    const namedReturnTarget = { ...returnTarget, __sourceRequest: resultParamName };
    returnSelectorResult(namedReturnTarget, ScreenNames.MapViewer, { value: [branch] });
  };
  return (
    <ShadowPanel style={styles.card}>
      <View style={styles.details}>
        <partnerImages.variro aria-hidden width={24} height={24} />
        <View style={styles.texts}>
          <Text role="heading" xClass="Body2">
            {getFinalHPBranchName(branch.branchName)}
          </Text>
          <Text xClass={['Label1', 'gray400']}>{branch.address}</Text>
          <View>
            <Text xClass="Label1">Clinic Hours:</Text>
            <Text xClass={['Label1', 'gray400']}>{branch.officeHours?.replaceAll(' | ', '\n') || ' '}</Text>
          </View>
        </View>
      </View>
      {!viewOnly && <BottomButton onlyPrimary primaryTitle="Select" onPressPrimary={selectBranch} />}
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  card: { borderBottomLeftRadius: 0, borderBottomRightRadius: 0 },
  details: { flexDirection: 'row', gap: 10, padding: 20 },
  texts: { flex: 1, gap: 8, paddingTop: 3 },
});
