import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Theme } from '@/components/theme/Theme';
import { ProblemNote } from '@/components/widgets/notes/ProblemNote';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import type { ScreenProps } from '@/core/navigation/Route';
import { useRead } from '@/core/reading/useRead';
import { PlainScreen } from '@/core/screen/PlainScreen';

import { openQuestionnaire } from '../answers/openQuestionnaire';
import { QuestionnaireContext } from '../answers/useHealthForm';
import { ReasonStep } from './steps/Reason';
import { stepComponents } from './steps/stepComponents';
import { useHealthUpdate } from './useHealthUpdate';

const frame = { title: 'Health Update', topBarType: 'default', disableScroll: true } as const;

/** The doctor's questions about a child before a visit. */
export function HealthUpdate({ route }: ScreenProps<'profile/healthUpdate'>) {
  // A link to this very questionnaire changes the parameters, but not what is open.
  const [wanted] = useState(route.params);
  const isMounted = useIsMounted();
  const { value: opened, isBusy, refresh } = useRead(() => openQuestionnaire(wanted, isMounted), [wanted, isMounted]);

  if (!opened || opened === 'expired') {
    return (
      <PlainScreen {...frame} ready={!isBusy}>
        <View style={styles.problem}>
          {opened ? (
            <ProblemNote message="This health update has expired." />
          ) : (
            <ProblemNote message="Unable to fetch form answers. Please try again later." onRetry={refresh} />
          )}
        </View>
      </PlainScreen>
    );
  }
  return (
    <QuestionnaireContext value={opened}>
      <Steps source={wanted.source} />
    </QuestionnaireContext>
  );
}

function Steps({ source }: { source?: string }) {
  const { step, currentStep, stepCount, reason, primary, back, leave, isAtWork } = useHealthUpdate(source);
  const Step = step && step !== 'reason' ? stepComponents[step] : undefined;
  const buttons = (
    <BottomButton
      onlyPrimary={!Step}
      primaryTitle={primary.title}
      primaryDisabled={primary.disabled}
      onPressPrimary={primary.onPress}
      secondaryTitle="Back"
      secondaryDisabled={isAtWork}
      onPressSecondary={back}
    />
  );
  return (
    <PlainScreen
      {...frame}
      ready
      pageKey={currentStep}
      onPress={leave}
      showLoading={isAtWork}
      lastComponent={buttons}
      lastComponentFloating={false}
    >
      {Step && <HealthUpdateProgressBar currentStep={currentStep} stepCount={stepCount} />}
      {Step ? <Step /> : <ReasonStep {...reason} />}
    </PlainScreen>
  );
}

function HealthUpdateProgressBar({ currentStep, stepCount }: { currentStep: number; stepCount: number }) {
  const share = currentStep / stepCount;
  const [filled] = useState(() => new Animated.Value(share));
  useEffect(() => {
    const motion = Animated.spring(filled, { toValue: share, stiffness: 10000, damping: 1000, useNativeDriver: false });
    motion.start();
    return () => motion.stop();
  }, [filled, share]);

  const width = filled.interpolate({ inputRange: [0, 1], outputRange: ['0%', '100%'] });
  return (
    <View
      role="progressbar"
      aria-label="Steps done"
      aria-valuemin={0}
      aria-valuemax={stepCount}
      aria-valuenow={currentStep}
      style={styles.bar}
    >
      <Animated.View style={[styles.filled, { width }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  problem: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 20 },
  bar: { height: 10, backgroundColor: '#FAFAFA' },
  filled: { height: 10, backgroundColor: Theme.Colors.brand.purple },
});
