import { Image } from 'expo-image';
import Hospital from 'fluentui-emoji/icons/flat/hospital.svg';
import Laptop from 'fluentui-emoji/icons/flat/laptop.svg';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { Avatar } from '@/components/widgets/avatars/Avatar';
import { fixDoctorImageURL } from '@/components/widgets/avatars/fixDoctorImageURL';
import { adjustBookingDayToDateDay } from '@/core/dates/weekdays';
import { getGroupedSchedules } from '@/modules/selectors/schedules/getGroupedSchedules';
import { Language } from '@/texts/Language';

import type { ListedClinic } from './clinicListing';

type Props = {
  clinic: ListedClinic;
  isOnlineConsultation: boolean;
  /** Whether the clinic belongs to an organization instead of a single doctor. */
  isProvider: boolean;
  isSelected: boolean;
  hmoName?: string;
  onPress: () => void;
};

export function ClinicCardV3(props: Props) {
  const { clinic, isOnlineConsultation, isProvider, isSelected, hmoName = '', onPress } = props;
  const { name, address, city, schedule, allowedDaysObj, isAvailable } = clinic;
  const isPhysicalClinic = clinic.onsite || isProvider;
  const bookableHours = schedule.filter(({ dayofweek }) => allowedDaysObj[adjustBookingDayToDateDay(dayofweek)]);
  const weekdays = getGroupedSchedules(bookableHours).map(({ days }) => days);
  const Container = isPhysicalClinic ? Touchable : ShadowPanel;

  return (
    <Container
      role="radio"
      aria-checked={isSelected}
      disabled={!isAvailable}
      onPress={onPress}
      style={[styles.card, isPhysicalClinic && [styles.border, isSelected && styles.selectedBorder]]}
    >
      {isPhysicalClinic && <Text xClass="Title1">{name}</Text>}
      <View style={styles.row}>
        <ClinicImage clinic={clinic} isProvider={isProvider} />
        <View style={styles.texts}>
          {isOnlineConsultation ? (
            <>
              <Text xClass={isProvider ? 'Body2' : 'Title1'}>{Language.get('txt421')}</Text>
              <Text xClass={['Body3', 'gray400']}>{Language.get('txt422')}</Text>
            </>
          ) : (
            <Text xClass="Body3">{[address, city].filter(Boolean).join('\n')}</Text>
          )}
          {weekdays.length > 0 && <Text xClass="Body5">{weekdays.join(', ')}</Text>}
        </View>
      </View>
      {!isAvailable && (
        <View style={styles.overlay}>
          <Text numberOfLines={2} xClass="textCenter" style={styles.unavailableNote}>
            {Language.get('txt408', { strings: [hmoName] })}
          </Text>
        </View>
      )}
    </Container>
  );
}

function ClinicImage({ clinic, isProvider }: Pick<Props, 'clinic' | 'isProvider'>) {
  const { image: providerImage, clinicimage: doctorClinicImage } = clinic;
  if (isProvider) {
    const uri = fixDoctorImageURL(providerImage);
    if (!uri) return <Hospital aria-hidden width={72} height={72} />;
    return <Image accessibilityLabel="" source={{ uri }} style={styles.image} />;
  }
  const isOnlineClinic = clinic.virtual;
  if (isOnlineClinic) return <Laptop aria-hidden width={48} height={48} />;
  return <Avatar avatarUser={{ name: clinic.name, profile_url: doctorClinicImage }} size={72} />;
}

const { white, purple, gray200, gray600 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  card: { flexGrow: 1, gap: 10, padding: 15, borderRadius: 10, backgroundColor: white },
  border: { borderWidth: 1, borderColor: gray200 },
  selectedBorder: { borderColor: purple },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  texts: { flex: 1, gap: 3 },
  image: { width: 72, height: 72, borderRadius: 5 },
  overlay: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 15,
    borderRadius: 10,
    backgroundColor: white + Theme.decimalToHex(0.8),
  },
  unavailableNote: {
    overflow: 'hidden',
    paddingHorizontal: 15,
    paddingVertical: 8,
    borderRadius: 20,
    backgroundColor: gray600,
  },
});
