import { View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { Note } from '@/components/widgets/notes/Note';
import { getPhilippineToday } from '@/core/clock';
import { toPhil, toPhilMoment } from '@/core/dates/philippineTime';
import { isUpcoming } from '@/modules/appointments/groups/stages';
import { Language } from '@/texts/Language';

import { CallComponent } from '../../components/hotline';
import type { Details } from './createDetails';
import { styles } from './styles';

/** Whether the patient has to bring the insurer's letter of authorisation (LOA) to the clinic. */
export function mustBringLOA({ data: consultation, insurer, isCompleteLOA }: Details): boolean {
  const { status, virtualconsult, loaverificationstatus, loarequeststatus } = consultation;
  if (!insurer || virtualconsult || !isUpcoming(consultation)) return false;
  const hasInsurerReceivedLOA = status === 'loapending' || (!!loaverificationstatus && !!loarequeststatus);
  return !isCompleteLOA && !hasInsurerReceivedLOA;
}

/** Asks the patient to bring the insurer's letter of authorisation (LOA) to the clinic. */
export function BringLOA({ details: { data: consultation, insurer } }: { details: Details }) {
  const { hmo: insurerCode, date } = consultation;
  return (
    <>
      <View style={styles.texts}>
        <Text role="heading" xClass="textCenter">
          {Language.get('txt441', { strings: [insurerCode] })}
        </Text>
        <Text xClass="textCenter">{Language.get('txt442', { strings: [toPhil(date, 'MMMM DD, YYYY')] })}</Text>
      </View>
      <CallComponent hmo={insurer} />
    </>
  );
}

/** Shows a note if it is too early to request the insurer's letter of authorisation (LOA) for the visit. */
export function TooEarlyForLOA({ details: { data: consultation, insurer } }: { details: Details }) {
  const { virtualconsult: isOnline, date } = consultation;
  const canAppRequestLOA = insurer?.requestloa;
  const maxDaysBeforeVisit = insurer?.maxappointmentdays;
  if (isOnline || !date || !canAppRequestLOA || maxDaysBeforeVisit === undefined) return null;
  const latestVisitDay = getPhilippineToday().add(maxDaysBeforeVisit, 'day');
  const isTooEarly = toPhilMoment(date).isAfter(latestVisitDay, 'day');
  return isTooEarly && <Note textString={Language.get('txt1119', { strings: [`${maxDaysBeforeVisit} days`] })} />;
}
