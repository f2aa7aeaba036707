import { DefaultDoctorImage } from '@/components/widgets/avatars/DefaultDoctorImage';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';

/** The round picture of a doctor of the directory. */
export function DoctorPicture({ avatar, gender, side }: { avatar: string; gender?: string; side: number }) {
  const circle = { width: side, height: side, borderRadius: side / 2 };
  if (!avatar) return <DefaultDoctorImage gender={gender} style={circle} />;
  // A row of a long list is used again for another doctor, and must not show the last one's face meanwhile.
  return <DoctorAvatar key={avatar} noBorder size="largest" avatar_url={avatar} style={circle} />;
}
