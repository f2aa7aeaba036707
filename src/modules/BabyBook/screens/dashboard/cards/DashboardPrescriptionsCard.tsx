import { useNavigation } from '@react-navigation/native';
import Clipboard from 'fluentui-emoji/icons/flat/clipboard.svg';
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
import { useBabyRead } from '@/modules/healthRecords/useBabyRead';

import { ScreenNames } from '../../../routeNames';
import { useConsultationPolling } from '../../../useConsultationPolling';
import type { WidgetProps } from '../../../widgets';
import { HalfCard } from './parts';

const colors = { ground: '#EAF6FF', text: '#14507D' };
const recentDays = 30;
const pageTypes = [...LabTestPageTypes, PageTypes.prescription];

export function DashboardPrescriptionsCard({ onWidgetRender }: WidgetProps) {
  const navigation = useNavigation();
  const { selectedBabyToken: token } = useSelectedBaby();
  const latestFile = useAppSelector((state) =>
    state.Files.session[token]?.all?.find(({ pagetype = '' }) => pageTypes.includes(pagetype)),
  );
  const lastVisit = useAppSelector((state) => state.BabyBook.lastVisit[token]);
  const reading = useBabyRead(() => BabyBookService.getLastVisitDetails(token), [token], { enabled: !!token });
  useConsultationPolling(reading);
  const isMissingSome = AppointmentData.useValue(({ failure }) => !!failure);
  const { label, status } = getCardTexts(latestFile, lastVisit, reading.isLoaded && !isMissingSome);

  useEffect(() => onWidgetRender?.('Prescriptions', { latestFile }), [onWidgetRender, latestFile]);

  const open = () =>
    navigation.navigate(ScreenNames.profileTabbedConsultationFiles, {
      token,
      isBabyBook: true,
      currentState: 'ALLFILES',
      hideTopBar: true,
      hideTabMenu: true,
    });

  return (
    <HalfCard
      picture={<Clipboard aria-hidden width={32} height={32} />}
      title="Consultations & Files"
      label={label}
      isWaiting={reading.isWaiting}
      colors={colors}
      onPress={open}
    >
      <Text xClass={['Body5', 'flexShrink']} style={{ color: colors.text }}>
        {status}
      </Text>
    </HalfCard>
  );
}

export function getCardTexts(
  file?: Pick<ReceivedFile, 'msg' | 'pagetype' | 'received'>,
  visit?: LastVisit,
  isKnown = true,
) {
  const isRecent = file && (!file.received || getCurrentTime().diff(toInstant(file.received), 'day') <= recentDays);
  if (isRecent) return { label: 'Recently Added', status: file.msg || TitleHeaders[file.pagetype ?? ''] };
  const which = isKnown ? 'Most Recent' : 'Last Known';
  if (visit?.date) return { label: `${which} Visit`, status: toPhil(visit.date, dateFormatShortMonth) };
  return { label: isKnown ? 'No Consultations Yet' : undefined };
}
