import Alert from '@tabler/icons/filled/alert-circle.svg';
import Check from '@tabler/icons/filled/circle-check.svg';
import Cross from '@tabler/icons/filled/circle-x.svg';
import Form from '@tabler/icons/filled/clipboard-text.svg';
import Clock from '@tabler/icons/filled/clock-hour-4.svg';
import Badge from '@tabler/icons/filled/rosette-discount-check.svg';
import Camera from '@tabler/icons/filled/video.svg';

const icons = {
  positive: Check,
  action: Alert,
  ended: Cross,
  pending: Clock,
  completed: Badge,
  healthForm: Form,
  call: Camera,
};

export type StatusIconName = keyof typeof icons;

export function StatusIcon({ name, color, size }: { name?: StatusIconName; color: string; size: number }) {
  if (!name) return null;
  const Icon = icons[name];
  return <Icon aria-hidden width={size} height={size} color={color} />;
}
