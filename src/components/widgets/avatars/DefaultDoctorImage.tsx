import { type StyleProp, View, type ViewStyle } from 'react-native';

import FemaleDoctor from '@/assets/doctors/female.svg';
import MaleDoctor from '@/assets/doctors/male.svg';

type Props = {
  /** "0" is male, everything else female. */
  gender?: string | number | null;
  style?: StyleProp<ViewStyle>;
};

export function DefaultDoctorImage({ gender, style }: Props) {
  const isMale = gender === 0 || gender === '0';
  const Picture = isMale ? MaleDoctor : FemaleDoctor;
  return (
    <View style={[{ overflow: 'hidden' }, style]}>
      <Picture width="100%" height="100%" />
    </View>
  );
}
