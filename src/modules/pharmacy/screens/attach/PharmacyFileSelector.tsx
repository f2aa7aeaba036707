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

/** Lets the patient add a prescription to the basket: a document from a doctor, or a file from the phone. */
export function PharmacyFileSelector({ route: { params = {} } }: ScreenProps<'Pharmacy/FileSelector'>) {
  const { selectedTab, __sourceRequest, basketItemIDs, replace: replacedPrescription } = params;
  const [tab, setTab] = useSelectedTab(selectedTab);
  const [showLoading, setShowLoading] = useState(false);
  const attachParams = { __sourceRequest, basketItemIDs, replace: replacedPrescription };
  return (
    <PlainScreen
      topBarType="default"
      disableScroll
      title={tabs.find(({ id }) => id === tab)?.title}
      ready={!!tab}
      showLoading={showLoading}
    >
      <TabMenu menus={tabs} selectedID={tab} onPress={({ id }) => setTab(id)} />
      {tab === ScreenTabs.select && <PrescriptionsList attachParams={attachParams} setShowLoading={setShowLoading} />}
      {tab === ScreenTabs.upload && <PharmacyMediaChooser attachParams={attachParams} />}
    </PlainScreen>
  );
}

/** Opens the tab "Tessaline Files" if the patient has documents from doctors, or else "Attach From Device". */
function useSelectedTab(requestedTab?: Tab) {
  const [tab, setTab] = useState<Tab>();
  const hasFiles = useValidPrescriptionsList().length > 0;
  const { refreshing, hasFailed, func__Refresh } = FilesData.useValue();
  // The list of documents can be incomplete until the doctors' details are loaded.
  const areDoctorsLoading = TokenData.useValue().refreshing;
  const hasRefreshStartedRef = useRef(false);

  useEffect(() => {
    if (tab) return;
    if (hasFiles) {
      func__Refresh();
      setTab(requestedTab ?? ScreenTabs.select);
      return;
    }
    if (areDoctorsLoading) return;
    if (refreshing) {
      hasRefreshStartedRef.current = true;
      return;
    }
    if (hasFailed) {
      // Select the tab "Tessaline Files" after an error, because this tab shows the error.
      setTab(requestedTab ?? ScreenTabs.select);
      return;
    }
    const hasRefreshEnded = hasRefreshStartedRef.current;
    if (hasRefreshEnded) {
      setTab(requestedTab ?? ScreenTabs.upload);
      return;
    }
    // Fetch the documents first, because the upload tab only opens if there are none.
    const force = true;
    func__Refresh(force);
  }, [tab, requestedTab, hasFiles, areDoctorsLoading, refreshing, hasFailed, func__Refresh]);
  return [tab, setTab] as const;
}
