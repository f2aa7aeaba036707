import ClipboardPicture from 'fluentui-emoji/icons/flat/clipboard.svg';
import CalendarPicture from 'fluentui-emoji/icons/flat/spiral-calendar.svg';
import SyringePicture from 'fluentui-emoji/icons/flat/syringe.svg';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { Text } from '@/components/text/StyledText';
import { dateFormatShortMonth } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import type { BookedDose } from '@/modules/healthRecords/schemas';
import type { Doctor } from '@/modules/queueTokens/types';

import { CloseButton } from '../components/CloseButton';
import { formatDoctorName } from '../formatDoctorName';
import { useLastDataRequest } from '../requests/useLastDataRequest';
import { paleViolet } from './constants';

const illustrationBackground = '#DEDBFF';

/** Returns the text to insert before a name in a list such as "A & B" or "A, B, and C". */
function getSeparator(nameIndex: number, nameCount: number) {
  if (nameIndex === 0) return '';
  if (nameCount === 2) return ' & ';
  const isLastName = nameIndex === nameCount - 1;
  return isLastName ? ', and ' : ', ';
}

function groupVaccinesByDay(doses: BookedDose[]) {
  const vaccinesByDay = new Map<string, Set<string>>();
  for (const { scheduledate, abbreviation } of doses) {
    const day = toPhil(scheduledate, dateFormatShortMonth);
    const vaccines = vaccinesByDay.get(day) ?? new Set();
    vaccinesByDay.set(day, vaccines.add(abbreviation));
  }
  return [...vaccinesByDay].map(([day, vaccines]) => ({ day, vaccines: [...vaccines] }));
}

/** Shows the vaccines that the doctor has scheduled, with a sentence for each day. */
export function UpcomingVaxBanner({ doctor, doses }: { doctor?: Doctor; doses: BookedDose[] }) {
  const doctorName = formatDoctorName(doctor) || 'your doctor';
  return (
    <View style={styles.banner}>
      <ColorIllustration
        picture={CalendarPicture}
        badge={SyringePicture}
        blobColor={illustrationBackground}
        size={44}
      />
      <View style={styles.texts}>
        {groupVaccinesByDay(doses).map(({ day, vaccines }) => (
          <Text key={day} xClass="Body3">
            {`Tentative Schedule with ${doctorName} for `}
            {vaccines.map((vaccine, index) => (
              <Fragment key={vaccine}>
                {getSeparator(index, vaccines.length)}
                <Text xClass="Body5">{vaccine}</Text>
              </Fragment>
            ))}
            {` ${vaccines.length > 1 ? 'vaccines' : 'vaccine'} on ${day}`}
          </Text>
        ))}
      </View>
    </View>
  );
}

/** Suggests asking the doctor for vaccine records. After a request, the banner stays hidden for a week. */
export function RequestVaccineRecordBanner({ token, onClose }: { token: string; onClose: () => void }) {
  const { requestWithinLastWeek, requestData } = useLastDataRequest(token, 'immunization');
  if (requestWithinLastWeek) return null;
  return (
    <View style={styles.banner}>
      <ColorIllustration
        picture={ClipboardPicture}
        badge={SyringePicture}
        blobColor={illustrationBackground}
        size={44}
      />
      <View style={styles.texts}>
        <Text xClass="Body3">
          <Text xClass="Body5">No vaccine records.</Text> Request from doctor to see immunization history and track
          upcoming shots.
        </Text>
        <Touchable hitSlop={12} onPress={() => requestData()}>
          <Text xClass={['Hyperlink6', 'purple']}>Request Records From Doctor</Text>
        </Touchable>
      </View>
      <CloseButton size={28} onPress={onClose} style={styles.closeButton} />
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
  closeButton: { alignSelf: 'flex-start', margin: -6 },
});
