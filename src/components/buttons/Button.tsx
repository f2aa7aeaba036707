import { logPress } from '@/core/logging/logging';

import { TouchablePanel, type TouchablePanelProps } from './TouchablePanel';

export type ButtonProps = Omit<TouchablePanelProps, '__type' | 'onPressAcceptArgs' | 'onPress'> & {
  onPress?: (() => void) | null;
  /** Under which name a press is counted. */
  analyticsID?: string;
};

export function Button({ analyticsID, onPress, ...rest }: ButtonProps) {
  const press = () => {
    logPress(analyticsID);
    onPress?.();
  };
  return <TouchablePanel {...rest} __type="button" onPress={press} />;
}
