import { DefaultDoctorImage } from '@/components/widgets/avatars/DefaultDoctorImage';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';

/** The round picture of a doctor of the directory. */
export function DoctorPicture({ avatar, gender, side }: { avatar: string; gender?: string; side: number }) {
  const circle = { width: side, height: side, borderRadius: side / 2 };
  if (!avatar) return <DefaultDoctorImage gender={gender} style={circle} />;
  return <DoctorAvatar noBorder size="largest" avatar_url={avatar} style={circle} />;
}
