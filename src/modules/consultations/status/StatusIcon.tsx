import Alert from '@tabler/icons/filled/alert-circle.svg';
import Check from '@tabler/icons/filled/circle-check.svg';
import Cross from '@tabler/icons/filled/circle-x.svg';
import Form from '@tabler/icons/filled/clipboard-text.svg';
import Clock from '@tabler/icons/filled/clock-hour-4.svg';
import Seal from '@tabler/icons/filled/rosette-discount-check.svg';
import Camera from '@tabler/icons/filled/video.svg';

const drawings = {
  positive: Check,
  action: Alert,
  ended: Cross,
  pending: Clock,
  completed: Seal,
  healthForm: Form,
  call: Camera,
};

export type StatusDrawing = keyof typeof drawings;

export function StatusIcon({ drawing, color, size }: { drawing?: StatusDrawing; color: string; size: number }) {
  if (!drawing) return null;
  const Drawing = drawings[drawing];
  return <Drawing aria-hidden width={size} height={size} color={color} />;
}
