import Clipboard from 'fluentui-emoji/icons/flat/clipboard.svg';
import Calendar from 'fluentui-emoji/icons/flat/spiral-calendar.svg';
import Syringe from 'fluentui-emoji/icons/flat/syringe.svg';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { Text } from '@/components/text/StyledText';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import type { UpcomingDose } from '@/modules/healthRecords/schemas';
import type { Doctor } from '@/modules/queueTokens/types';

import { CloseButton } from '../components/CloseButton';
import { formatDoctorName } from '../formatDoctorName';
import { useLastDataRequest } from '../requests/useLastDataRequest';
import { paleViolet } from './constants';

const blot = '#DEDBFF';

function joint(index: number, count: number) {
  if (index === 0) return '';
  if (count === 2) return ' & ';
  return index === count - 1 ? ', and ' : ', ';
}

/** What the doctor has scheduled: a sentence for each day. */
export function UpcomingVaxBanner({ doctor, doses }: { doctor?: Doctor; doses: UpcomingDose[] }) {
  const byDay = new Map<string, string[]>();
  for (const { scheduledate, abbreviation } of doses) {
    const day = toPhil(scheduledate, dateFormatShortMonth);
    byDay.set(day, [...new Set(byDay.get(day)).add(abbreviation)]);
  }
  return (
    <View style={styles.banner}>
      <ColorIllustration picture={Calendar} badge={Syringe} ground={blot} size={44} />
      <View style={styles.texts}>
        {[...byDay].map(([day, names]) => (
          <Text key={day} xClass="Body3">
            {`Tentative Schedule with ${formatDoctorName(doctor) || 'your doctor'} for `}
            {names.map((name, index) => (
              <Fragment key={name}>
                {joint(index, names.length)}
                <Text xClass="Body5">{name}</Text>
              </Fragment>
            ))}
            {` ${names.length > 1 ? 'vaccines' : 'vaccine'} on ${day}`}
          </Text>
        ))}
      </View>
    </View>
  );
}

/** Stays away for a week after a request. */
export function RequestVaccineRecordBanner({ token, onClose }: { token: string; onClose: () => void }) {
  const { requestWithinLastWeek, requestData } = useLastDataRequest(token, 'immunization');
  if (requestWithinLastWeek) return null;
  return (
    <View style={styles.banner}>
      <ColorIllustration picture={Clipboard} badge={Syringe} ground={blot} size={44} />
      <View style={styles.texts}>
        <Text xClass="Body3">
          <Text xClass="Body5">No vaccine records.</Text> Request from doctor to see immunization history and track
          upcoming shots.
        </Text>
        <Touchable hitSlop={12} onPress={() => requestData()}>
          <Text xClass={['Hyperlink6', 'purple']}>Request Records From Doctor</Text>
        </Touchable>
      </View>
      <CloseButton size={28} onPress={onClose} style={styles.close} />
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 12,
    borderRadius: 10,
    backgroundColor: paleViolet,
  },
  texts: { flex: 1, gap: 8 },
  close: { alignSelf: 'flex-start', margin: -6 },
});
