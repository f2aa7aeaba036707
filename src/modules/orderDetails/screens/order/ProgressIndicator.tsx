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
const steps = Object.entries({
  first: undefined,
  processing: ProcessingIcon,
  payment: CreditCardIcon,
  boxing: BoxIcon,
  map: MapIcon,
});

/** The road of an order, from its receipt to the door. */
export function ProgressIndicator({ currentStep = 0 }: { currentStep?: number }) {
  return (
    <View role="img" aria-label={`Step ${currentStep + 1} of ${steps.length}`} style={styles.row}>
      {steps.map(([name, Drawing], step) => (
        <Fragment key={name}>
          {step > 0 && (
            <View style={[styles.line, step <= currentStep && styles.done]}>
              {step === currentStep + 1 && <LoadingBar />}
            </View>
          )}
          {Drawing && step > currentStep ? (
            <View style={styles.ring}>
              <Drawing width={12} height={12} color={gray200} />
            </View>
          ) : (
            <CheckCircleIcon width={30} height={30} color={purple} style={styles.check} />
          )}
        </Fragment>
      ))}
    </View>
  );
}

const frames = [-300, 200].map((x, offset) => ({ offset, x, scale: 1, opacity: 1 }));

const LoadingBar = () => (
  <Looping frames={frames} duration={1500} style={styles.band}>
    <LinearGradient
      colors={[`${gray200}00`, purple, `${gray200}00`]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={styles.band}
    />
  </Looping>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4, height: 30 },
  line: { flex: 1, height: 3, borderRadius: 2, overflow: 'hidden', backgroundColor: `${gray200}CC` },
  done: { backgroundColor: purple },
  band: { width: 200, height: 3 },
  check: { marginHorizontal: -5 },
  ring: {
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: gray200,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
