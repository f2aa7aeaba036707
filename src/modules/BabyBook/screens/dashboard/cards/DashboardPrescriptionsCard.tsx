/*
 * Decides what the consultations card says and opens the list of consultations and files when
 * pressed. The latest file and visit come from the store, while a query per token refreshes the
 * visit. `getCardTexts` turns both into a label and details without using hooks, so it can be
 * tested directly.
 */
import { useNavigation } from '@react-navigation/native';
import ClipboardPicture from 'fluentui-emoji/icons/flat/clipboard.svg';
import { useEffect } from 'react';

import { Text } from '@/components/text/StyledText';
import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import { useAppSelector } from '@/core/store/useAppSelector';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';
import { LabTestPageTypes, PageTypes } from '@/modules/files/kinds';
import type { ReceivedFile } from '@/modules/files/schemas';
import { TitleHeaders } from '@/modules/files/titles';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';
import type { LastVisit } from '@/modules/healthRecords/schemas';
import { BabyBookService } from '@/modules/healthRecords/service';
import { useQueryAfterTransitions } from '@/modules/healthRecords/useQueryAfterTransitions';

import { ScreenNames } from '../../../routeNames';
import { usePastConsultationPolling } from '../../../usePastConsultationPolling';
import type { WidgetProps } from '../../../widgets';
import { HalfCard } from './parts';

const colors = { background: '#EAF6FF', text: '#14507D' };
const maxDaysForRecentFile = 30;
const pageTypes = [...LabTestPageTypes, PageTypes.prescription];

/** Shows the latest lab test or prescription if it is recent, and otherwise the latest consultation. */
export function DashboardPrescriptionsCard({ onWidgetRender }: WidgetProps) {
  const navigation = useNavigation();
  const { selectedBabyToken: token } = useSelectedBaby();
  // Takes the first match, so it relies on the stored list having the newest file first. The
  // result is undefined while the token has no files in the store.
  const latestFile = useAppSelector((state) =>
    state.Files.session[token]?.all?.find(({ pagetype = '' }) => pageTypes.includes(pagetype)),
  );
  const lastConsultation = useAppSelector((state) => state.BabyBook.lastVisit[token]);
  // Stays disabled without a token, as there is no baby to ask for.
  const consultationQuery = useQueryAfterTransitions(() => BabyBookService.getLastVisitDetails(token), [token], {
    enabled: !!token,
  });
  usePastConsultationPolling(consultationQuery);
  const hasAppointmentsError = AppointmentData.useValue(({ failure }) => !!failure);
  // Either an unfinished query or failed appointments make the stored visit possibly outdated,
  // which changes the wording of the label.
  const isConsultationUpToDate = consultationQuery.isLoaded && !hasAppointmentsError;
  const { label, details } = getCardTexts({ latestFile, lastConsultation, isConsultationUpToDate });

  // Reports again whenever the selected file changes, not just on the first render.
  useEffect(() => {
    onWidgetRender?.('Prescriptions', { latestFile });
  }, [onWidgetRender, latestFile]);

  const openConsultations = () =>
    navigation.navigate(ScreenNames.profileTabbedConsultationFiles, {
      token,
      isBabyBook: true,
      currentState: 'ALLFILES',
      hideTopBar: true,
      hideTabMenu: true,
    });

  return (
    <HalfCard
      picture={<ClipboardPicture aria-hidden width={32} height={32} />}
      title="Consultations & Files"
      label={label}
      isLoading={consultationQuery.isWaiting}
      colors={colors}
      onPress={openConsultations}
    >
      <Text xClass={['Body5', 'flexShrink']} style={{ color: colors.text }}>
        {details}
      </Text>
    </HalfCard>
  );
}

type CardData = {
  latestFile?: Pick<ReceivedFile, 'msg' | 'pagetype' | 'received'>;
  lastConsultation?: LastVisit;
  isConsultationUpToDate: boolean;
};

/**
 * A recent file takes precedence over a visit, even a newer one. If the file has no message, the
 * title of its page type is shown.
 */
export function getCardTexts({ latestFile, lastConsultation, isConsultationUpToDate }: CardData) {
  if (latestFile && isRecentFile(latestFile)) {
    return { label: 'Recently Added', details: latestFile.msg || TitleHeaders[latestFile.pagetype ?? ''] };
  }
  if (lastConsultation?.date) {
    const label = isConsultationUpToDate ? 'Most Recent Visit' : 'Last Known Visit';
    return { label, details: toPhil(lastConsultation.date, dateFormatShortMonth) };
  }
  // The absence of a visit is stated only when the data is up to date. Before that, the label
  // stays undefined, because a visit may still arrive.
  return { label: isConsultationUpToDate ? 'No Consultations Yet' : undefined };
}

function isRecentFile({ received }: Pick<ReceivedFile, 'received'>) {
  // A file without a date counts as recent, so it is shown rather than the visit.
  if (!received) return true;
  // `diff` drops the fraction of a day, so a file stays recent until it is 31 full days old.
  return getCurrentTime().diff(toInstant(received), 'day') <= maxDaysForRecentFile;
}
