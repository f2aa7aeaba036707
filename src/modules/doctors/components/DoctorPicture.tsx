/*
 * Shows a doctor's picture in a circle, or a default image if there is no picture.
 */
import { DefaultDoctorImage } from '@/components/widgets/avatars/DefaultDoctorImage';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';

type Props = { avatar: string; gender?: string; size: number };

export function DoctorPicture({ avatar, gender, size }: Props) {
  // Half the size as the radius turns the square into a circle: 75 gives 37.5.
  const circleStyle = { width: size, height: size, borderRadius: size / 2 };
  if (!avatar) return <DefaultDoctorImage gender={gender} style={circleStyle} />;
  return <DoctorAvatar noBorder size="largest" avatar_url={avatar} style={circleStyle} />;
}
