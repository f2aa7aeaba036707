import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { uuid } from '@/core/uuid';
import { partnerImages } from '@/modules/orders/partners/logos';
import { returnSelectorResult } from '@/modules/selectors/returnSelectorResult';
import { ScreenNames } from '@/modules/viewers/routeNames';
import type { MapViewerModifier, MapViewerParams } from '@/modules/viewers/types';
import { systemName } from '@/platform/device/device';
import { openLink } from '@/platform/web/links';

import { getFinalHPBranchName } from '../branchName';

/** A branch of the partner laboratory under its map. */
export const HPBranchMapViewerInfo: MapViewerModifier = (params) => ({
  tailType: 'share',
  tailOnPress: () => openInMaps(params),
  lastComponent: <HPBranchInfoLastComponent {...params} />,
});

function openInMaps({ data = {} }: MapViewerParams) {
  // Brackets would end the label.
  const name = encodeURIComponent(getFinalHPBranchName(data.branchName)).replaceAll('(', '%28').replaceAll(')', '%29');
  const point = `${Number(data.latitude) || 0},${Number(data.longitude) || 0}`;
  openLink(systemName === 'ios' ? `maps://0,0?q=${name}@${point}` : `geo:0,0?q=${point}(${name})`).catch(() => {});
}

function HPBranchInfoLastComponent({ data = {}, viewOnly, ...request }: MapViewerParams) {
  const select = () =>
    returnSelectorResult({ ...request, __sourceRequest: request.__sourceRequest || uuid() }, ScreenNames.MapViewer, {
      value: [data],
    });
  return (
    <ShadowPanel style={styles.card}>
      <View style={styles.details}>
        <partnerImages.variro aria-hidden width={24} height={24} />
        <View style={styles.texts}>
          <Text role="heading" xClass="Body2">
            {getFinalHPBranchName(data.branchName)}
          </Text>
          <Text xClass={['Label1', 'gray400']}>{data.address}</Text>
          <View>
            <Text xClass="Label1">Clinic Hours:</Text>
            <Text xClass={['Label1', 'gray400']}>{data.officeHours?.replaceAll(' | ', '\n') || ' '}</Text>
          </View>
        </View>
      </View>
      {!viewOnly && <BottomButton onlyPrimary primaryTitle="Select" onPressPrimary={select} />}
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  card: { borderBottomLeftRadius: 0, borderBottomRightRadius: 0 },
  details: { flexDirection: 'row', gap: 10, padding: 20 },
  texts: { flex: 1, gap: 8, paddingTop: 3 },
});
