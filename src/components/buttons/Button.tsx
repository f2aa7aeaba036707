import { logPress } from '@/core/logging/logging';

import { TouchablePanel, type TouchablePanelProps } from './TouchablePanel';

export type ButtonProps = Omit<TouchablePanelProps, '__type' | 'onPressAcceptArgs' | 'onPress'> & {
  onPress?: (() => void) | null;
  /** Identifies the button in analytics. Presses of a button without an ID aren't logged. */
  analyticsID?: string;
};

export function Button({ analyticsID, onPress, ...panelProps }: ButtonProps) {
  const handlePress = () => {
    logPress(analyticsID);
    onPress?.();
  };
  return <TouchablePanel {...panelProps} __type="button" onPress={handlePress} />;
}
