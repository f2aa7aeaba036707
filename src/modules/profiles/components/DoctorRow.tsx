import { Row } from '@/components/layout/Row';
import { Theme } from '@/components/theme/Theme';
import { DoctorAvatar } from '@/components/widgets/avatars/DoctorAvatar';
import { InfoBlock } from '@/modules/queueTokens/components/InfoBlock';

type Props = { name?: string; mainspecialty?: string; picture?: string; gender?: string | number };

export const DoctorRow = ({ name, mainspecialty, picture, gender }: Props) => (
  <Row justifyContent="flex-start" style={{ gap: Theme.Spacing.MEDIUM }}>
    <DoctorAvatar avatar_url={picture} gender={gender} style={{ width: 32, height: 32 }} />
    <InfoBlock title={name} subtitle={mainspecialty} />
  </Row>
);
