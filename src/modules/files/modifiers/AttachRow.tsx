import PaperclipIcon from '@tabler/icons/outline/paperclip.svg';

import { ListSelection } from '@/components/inputs/ListSelection';
import { Theme } from '@/components/theme/Theme';
import { Row__Divider } from '@/components/widgets/dividers/Divider';

type Props = { title: string; onPress: () => void; disabled?: boolean };

export function AttachRow({ title, ...rowProps }: Props) {
  const icon = <PaperclipIcon aria-hidden width={24} height={24} color={Theme.Colors.brand.primary} />;
  return (
    <>
      <ListSelection {...rowProps} icon={icon} placeHolder={title} />
      <Row__Divider />
    </>
  );
}
