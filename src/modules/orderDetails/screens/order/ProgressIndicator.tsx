import CreditCardIcon from '@tabler/icons/outline/credit-card.svg';
import ProcessingIcon from '@tabler/icons/outline/file-text.svg';
import MapIcon from '@tabler/icons/outline/map-pin.svg';
import BoxIcon from '@tabler/icons/outline/package.svg';
import { LinearGradient } from 'expo-linear-gradient';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { CheckCircleIcon } from '@/components/icons/CheckCircleIcon';
import { Theme } from '@/components/theme/Theme';
import { Looping } from '@/components/widgets/motion/Looping';

const { purple, gray200 } = Theme.Colors.brand;
const transparentGray = `${gray200}00`;
/** The icon of each step until the step is completed. */
const steps = Object.entries({
  // The first step is always completed, so it never shows another icon.
  first: CheckCircleIcon,
  processing: ProcessingIcon,
  payment: CreditCardIcon,
  boxing: BoxIcon,
  map: MapIcon,
});

type Props = {
  /** The index of the last completed step. */
  currentStep?: number;
};

export function ProgressIndicator({ currentStep: lastCompletedIndex = 0 }: Props) {
  const completedStepCount = lastCompletedIndex + 1;
  return (
    <View role="img" aria-label={`Step ${completedStepCount} of ${steps.length}`} style={styles.row}>
      {steps.map(([name, Icon], stepIndex) => {
        const isCompleted = stepIndex <= lastCompletedIndex;
        const isNextStep = stepIndex === lastCompletedIndex + 1;
        return (
          <Fragment key={name}>
            {stepIndex > 0 && (
              <View style={[styles.line, isCompleted && styles.completedLine]}>{isNextStep && <LoadingBar />}</View>
            )}
            {isCompleted ? (
              <CheckCircleIcon width={30} height={30} color={purple} style={styles.checkIcon} />
            ) : (
              <View style={styles.iconCircle}>
                <Icon width={12} height={12} color={gray200} />
              </View>
            )}
          </Fragment>
        );
      })}
    </View>
  );
}

const frames = [
  { offset: 0, x: -300, scale: 1, opacity: 1 },
  { offset: 1, x: 200, scale: 1, opacity: 1 },
];

const LoadingBar = () => (
  <Looping frames={frames} duration={1500} style={styles.loadingBar}>
    <LinearGradient
      colors={[transparentGray, purple, transparentGray]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={styles.loadingBar}
    />
  </Looping>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4, height: 30 },
  line: { flex: 1, height: 3, borderRadius: 2, overflow: 'hidden', backgroundColor: `${gray200}CC` },
  completedLine: { backgroundColor: purple },
  loadingBar: { width: 200, height: 3 },
  checkIcon: { marginHorizontal: -5 },
  iconCircle: {
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: gray200,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
