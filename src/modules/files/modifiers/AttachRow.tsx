import Clip from '@tabler/icons/outline/paperclip.svg';

import { ListSelection } from '@/components/inputs/ListSelection';
import { Theme } from '@/components/theme/Theme';
import { Row__Divider } from '@/components/widgets/dividers/Divider';

/** Above a list, the other way to choose: a file. */
export function AttachRow({ title, ...row }: { title: string; onPress: () => void; disabled?: boolean }) {
  const icon = <Clip aria-hidden width={24} height={24} color={Theme.Colors.brand.primary} />;
  return (
    <>
      <ListSelection {...row} icon={icon} placeHolder={title} />
      <Row__Divider />
    </>
  );
}
