import { type StyleProp, View, type ViewStyle } from 'react-native';

import Female from '@/assets/doctors/female.svg';
import Male from '@/assets/doctors/male.svg';

type Props = { gender?: string | number | null; style?: StyleProp<ViewStyle> };

/** Stands for a doctor without a picture. "0" is male. */
export function DefaultDoctorImage({ gender, style }: Props) {
  const Picture = String(gender) === '0' ? Male : Female;
  return (
    <View style={[{ overflow: 'hidden' }, style]}>
      <Picture width="100%" height="100%" />
    </View>
  );
}
