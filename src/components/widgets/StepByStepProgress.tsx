import { Fragment } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';

type ProgressStep = string | { label?: string; name?: string };

type Props = {
  steps?: readonly ProgressStep[];
  /** Index of the current step. By default, all steps look completed. */
  currentStep?: number;
  containerStyle?: StyleProp<ViewStyle>;
};

const { gray200, gray400, mountainGreen } = Theme.Colors.brand;

type StepStyles = { circle: ViewStyle; line: ViewStyle; numberClass: string; labelClass: string };

const completedStyles: StepStyles = {
  circle: { backgroundColor: gray200 },
  line: { backgroundColor: gray200 },
  numberClass: 'whiteColor',
  labelClass: 'gray400',
};
const currentStyles: StepStyles = {
  circle: { backgroundColor: mountainGreen },
  line: { backgroundColor: mountainGreen },
  numberClass: 'whiteColor',
  labelClass: 'greenColor',
};
const futureStyles: StepStyles = {
  circle: { borderWidth: 1, borderColor: gray400, backgroundColor: 'white' },
  line: { backgroundColor: gray400 },
  numberClass: 'gray400',
  labelClass: 'gray400',
};

function getStepStyles(index: number, currentStep: number): StepStyles {
  if (index > currentStep) return futureStyles;
  return index === currentStep ? currentStyles : completedStyles;
}

/** A row of numbered circles, connected by lines, that shows the progress in a process with several steps. */
export function StepByStepProgress({ steps, currentStep = Number.POSITIVE_INFINITY, containerStyle }: Props) {
  if (!steps?.length) return null;

  const defaultStyle = [styles.row, steps.length === 2 && styles.rowOfTwo];
  return (
    <View role="list" style={containerStyle ?? defaultStyle}>
      {steps.map((step, index) => {
        const stepStyles = getStepStyles(index, currentStep);
        const label = typeof step === 'string' ? step : (step.label ?? step.name);
        const isLastStep = index === steps.length - 1;
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: two steps can have the same label
          <Fragment key={index}>
            <View role="listitem" aria-current={index === currentStep ? 'step' : undefined} style={styles.step}>
              <View style={[styles.circle, stepStyles.circle]}>
                <Text xClass={['Body1', 'textCenter', stepStyles.numberClass]}>{index + 1}</Text>
              </View>
              {/* There is no space between the labels for enlarged text. */}
              <Text
                xClass={['Label1', 'textCenter', stepStyles.labelClass]}
                style={styles.label}
                maxFontSizeMultiplier={1}
              >
                {label}
              </Text>
            </View>
            {!isLastStep && <View style={[styles.line, stepStyles.line]} />}
          </Fragment>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { width: '100%', flexDirection: 'row', justifyContent: 'center' },
  rowOfTwo: { paddingHorizontal: 20 },
  step: { width: 30, marginHorizontal: 10 },
  circle: { width: 30, height: 30, borderRadius: 15, alignItems: 'center', justifyContent: 'center' },
  label: { marginTop: 3, marginHorizontal: -25 },
  // `marginTop` aligns the line with the centres of the circles.
  line: { flex: 1, height: 1, marginTop: 14.5 },
});
