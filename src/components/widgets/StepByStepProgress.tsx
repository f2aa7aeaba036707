import { type StyleProp, Text, View, type ViewStyle } from 'react-native';

export type ProgressStep = string | { label?: string; name?: string };

type Props = {
  steps?: readonly ProgressStep[];
  /** Counted from 0. */
  currentStep?: number;
  /** Takes the place of the row's own style. */
  containerStyle?: StyleProp<ViewStyle>;
};

export function StepByStepProgress({ steps, containerStyle }: Props) {
  return (
    <View style={containerStyle}>
      <Text>{steps?.length}</Text>
    </View>
  );
}
