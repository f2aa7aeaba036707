import { useEffect, useRef, useState } from 'react';

import { TabMenu } from '@/components/widgets/TabMenu';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { toObjectEnum } from '@/core/values';
import { FilesData } from '@/modules/files/provider/FilesData';
import { TokenData } from '@/modules/queueTokens/provider/TokenData';

import { useValidPrescriptionsList } from '../../prescriptions/useValidPrescriptionsList';
import { PharmacyMediaChooser } from './PharmacyMediaChooser';
import { PrescriptionsList } from './PrescriptionsList';

const ScreenTabs = toObjectEnum(['select', 'upload']);

type Tab = keyof typeof ScreenTabs;

const tabs = [
  { id: ScreenTabs.select, label: 'Tessaline Files', title: 'Select Prescription' },
  { id: ScreenTabs.upload, label: 'Attach From Device', title: 'Attach Prescription' },
];

/** A prescription for the basket: one that a doctor sent, or a file of the phone. */
export function PharmacyFileSelector({ route: { params = {} } }: ScreenProps<'Pharmacy/FileSelector'>) {
  const { selectedTab, __sourceRequest, basketItemIDs, replace } = params;
  const [tab, setTab] = useTab(selectedTab);
  const [showLoading, setShowLoading] = useState(false);
  const purpose = { __sourceRequest, basketItemIDs, replace };
  return (
    <PlainScreen
      topBarType="default"
      disableScroll
      title={tabs.find(({ id }) => id === tab)?.title}
      ready={!!tab}
      showLoading={showLoading}
    >
      <TabMenu menus={tabs} selectedID={tab} onPress={({ id }) => setTab(id)} />
      {tab === ScreenTabs.select && <PrescriptionsList purpose={purpose} setShowLoading={setShowLoading} />}
      {tab === ScreenTabs.upload && <PharmacyMediaChooser purpose={purpose} />}
    </PlainScreen>
  );
}

/** Who has no documents waits for one whole refresh before the first tab is chosen. */
function useTab(wanted?: Tab) {
  const [tab, setTab] = useState<Tab>();
  const hasFiles = useValidPrescriptionsList().length > 0;
  const { refreshing, hasFailed, func__Refresh } = FilesData.useValue();
  // Just after a sign-in: a file is listed only once its record's doctor is known.
  const awaitsRecords = TokenData.useValue().refreshing;
  const sawRefresh = useRef(false);

  useEffect(() => {
    if (tab || (awaitsRecords && !hasFiles)) return;
    if (hasFiles) {
      func__Refresh();
      setTab(wanted ?? ScreenTabs.select);
    } else if (refreshing) sawRefresh.current = true;
    else if (hasFailed) setTab(wanted ?? ScreenTabs.select);
    else if (sawRefresh.current) setTab(wanted ?? ScreenTabs.upload);
    else func__Refresh(true);
  }, [tab, wanted, hasFiles, awaitsRecords, refreshing, hasFailed, func__Refresh]);
  return [tab, setTab] as const;
}
