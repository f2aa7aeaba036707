import Boy from 'fluentui-emoji/icons/flat/boy-medium.svg';
import Girl from 'fluentui-emoji/icons/flat/girl-medium.svg';

import type { Gender } from '../babies/babies';

export function BabyAvatar({ size, gender }: { size: number; gender?: Gender }) {
  const FaceIcon = gender === 'FEMALE' ? Girl : Boy;
  return <FaceIcon aria-hidden width={size} height={size} />;
}
