import { Row } from '@/components/layout/Row';
import { Theme } from '@/components/theme/Theme';
import { Avatar, type AvatarProps } from '@/components/widgets/Avatar';

import { InfoBlock } from './InfoBlock';

const pictures = { Chatty: 36, ClaimedProfile: 48 };

type Props = { xClass: keyof typeof pictures; MainProfile?: AvatarProps['avatarUser'] & { mainspecialty?: string } };

/** A person in short: picture, name and, of a doctor, the specialty. */
export const ProfileCard = ({ MainProfile, xClass }: Props) =>
  MainProfile && (
    <Row justifyContent="flex-start" style={{ gap: Theme.Spacing.MEDIUM }}>
      <Avatar avatarUser={MainProfile} size={pictures[xClass]} />
      <InfoBlock title={MainProfile.name} subtitle={MainProfile.mainspecialty} xClass={xClass} />
    </Row>
  );
