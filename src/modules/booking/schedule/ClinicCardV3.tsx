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
import { adjustBookingDayToDateDay } from '@/modules/directory/schedules/weekdays';
import { getGroupedSchedules } from '@/modules/selectors/schedules/getGroupedSchedules';
import { Language } from '@/texts/Language';

import type { ListedClinic } from './clinicListing';

type Props = {
  clinic: ListedClinic;
  online: boolean;
  isProvider: boolean;
  selected: boolean;
  hmoName?: string;
  onPress: () => void;
};

export function ClinicCardV3({ clinic, online, isProvider, selected, hmoName = '', onPress }: Props) {
  const { name, address, city, schedule, allowedDaysObj, isAvailable } = clinic;
  const isPlace = clinic.onsite || isProvider;
  const hours = schedule.filter(({ dayofweek }) => allowedDaysObj[adjustBookingDayToDateDay(dayofweek)]);
  const days = getGroupedSchedules(hours).map((group) => group.days);
  const Frame = isPlace ? Touchable : ShadowPanel;

  return (
    <Frame
      role="radio"
      aria-checked={selected}
      disabled={!isAvailable}
      onPress={onPress}
      style={[styles.card, isPlace && [styles.border, selected && styles.chosen]]}
    >
      {isPlace && <Text xClass="Title1">{name}</Text>}
      <View style={styles.row}>
        <Picture clinic={clinic} isProvider={isProvider} />
        <View style={styles.words}>
          {online ? (
            <>
              <Text xClass={isProvider ? 'Body2' : 'Title1'}>{Language.get('txt421')}</Text>
              <Text xClass={['Body3', 'gray400']}>{Language.get('txt422')}</Text>
            </>
          ) : (
            <Text xClass="Body3">{[address, city].filter(Boolean).join('\n')}</Text>
          )}
          {days.length > 0 && <Text xClass="Body5">{days.join(', ')}</Text>}
        </View>
      </View>
      {!isAvailable && (
        <View style={styles.veil}>
          <Text numberOfLines={2} xClass="textCenter" style={styles.pill}>
            {Language.get('txt408', { strings: [hmoName] })}
          </Text>
        </View>
      )}
    </Frame>
  );
}

function Picture({ clinic: { name, image, clinicimage, virtual }, isProvider }: Pick<Props, 'clinic' | 'isProvider'>) {
  const uri = fixDoctorImageURL(image);
  if (isProvider && uri) return <Image accessibilityLabel="" source={{ uri }} style={styles.picture} />;
  if (isProvider) return <Hospital aria-hidden width={72} height={72} />;
  if (virtual) return <Laptop aria-hidden width={48} height={48} />;
  return <Avatar avatarUser={{ name, profile_url: clinicimage }} size={72} />;
}

const { white, purple, gray200, gray600 } = Theme.Colors.brand;

const styles = StyleSheet.create({
  card: { flexGrow: 1, gap: 10, padding: 15, borderRadius: 10, backgroundColor: white },
  border: { borderWidth: 1, borderColor: gray200 },
  chosen: { borderColor: purple },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  words: { flex: 1, gap: 3 },
  picture: { width: 72, height: 72, borderRadius: 5 },
  veil: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 15,
    borderRadius: 10,
    backgroundColor: white + Theme.decimalToHex(0.8),
  },
  pill: { overflow: 'hidden', paddingHorizontal: 15, paddingVertical: 8, borderRadius: 20, backgroundColor: gray600 },
});
