import { Fragment } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '../text/StyledText';
import { Theme } from '../theme/Theme';

type ProgressStep = string | { label?: string; name?: string };

type Props = {
  steps?: readonly ProgressStep[];
  /** Counted from 0. */
  currentStep?: number;
  /** Takes the place of the row's own style. */
  containerStyle?: StyleProp<ViewStyle>;
};

const { gray200, gray400, mountainGreen } = Theme.Colors.brand;

const filled = (color: string, label: string) => {
  const background = { backgroundColor: color };
  return { step: background, stepNumber: 'whiteColor', label, line: background };
};

const done = filled(gray200, 'gray400');
const current = filled(mountainGreen, 'greenColor');
const toCome = {
  step: { borderWidth: 1, borderColor: gray400, backgroundColor: 'white' },
  stepNumber: 'gray400',
  label: 'gray400',
  line: { backgroundColor: gray400 },
};

/** How a step's circle, number and label look, and the line after it. */
function getProgerssStyles(index: number, currentStep: number) {
  if (index > currentStep) return toCome;
  return index === currentStep ? current : done;
}

/** Numbered circles in a row, joined by lines: what is done, the current step, what is to come. */
export function StepByStepProgress({ steps, currentStep = Number.POSITIVE_INFINITY, containerStyle }: Props) {
  if (!steps?.length) return null;

  const ownStyle = [styles.row, steps.length === 2 && styles.rowOfTwo];
  return (
    <View role="list" style={containerStyle ?? ownStyle}>
      {steps.map((step, index) => {
        const look = getProgerssStyles(index, currentStep);
        const text = typeof step === 'string' ? step : (step.label ?? step.name);
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: a step is its place; two may have the same words
          <Fragment key={index}>
            <View role="listitem" aria-current={index === currentStep ? 'step' : undefined} style={styles.step}>
              <View style={[styles.circle, look.step]}>
                <Text xClass={['Body1', 'textCenter', look.stepNumber]}>{index + 1}</Text>
              </View>
              {/* The steps stand too close for larger letters. */}
              <Text xClass={['Label1', 'textCenter', look.label]} style={styles.label} maxFontSizeMultiplier={1}>
                {text}
              </Text>
            </View>
            {index < steps.length - 1 && <View style={[styles.line, look.line]} />}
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
  // At the height of the circles' centres.
  line: { flex: 1, height: 1, marginTop: 14.5 },
});
