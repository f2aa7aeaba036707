/*
 * Shows a row of scores to choose from, with optional labels below its ends. The component keeps
 * the selected score itself. A press and a preset value go through the same function, which stores
 * the score and reports it, so the parent learns of both in the same way.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';

type Props = {
  /** When this value changes, the selector calls `onOptionPressed`, as if the user had pressed the new score. */
  selectedValue?: number | null;
  /**
   * Also called after the first render if `selectedValue` is set then.
   */
  onOptionPressed?: (score: number) => void;
  startValue?: number;
  /**
   * Part of the row only if whole steps lead to it from `startValue`.
   */
  endValue?: number;
  step?: number;
  startLabel?: string;
  endLabel?: string;
};

function createScores(startValue: number, endValue: number, step: number): number[] {
  // With a step of 0, the number of scores would be infinite.
  const validStep = Math.max(step, 1);
  // The 1 counts the start itself: 0 to 5 in steps of 1 gives 5 + 1 = 6 scores. Rounding down
  // keeps the scores from passing the end, so steps of 2 give 2 + 1 = 3 scores: 0, 2 and 4.
  const scoreCount = Math.floor((endValue - startValue) / validStep) + 1;
  return Array.from({ length: scoreCount }, (_, index) => startValue + index * validStep);
}

export function FeedbackScoreSelector(props: Props) {
  const { selectedValue, onOptionPressed, startValue = 0, endValue = 5, step = 1, startLabel, endLabel } = props;
  // The prop only sets the initial state here. Later changes arrive through the effect below.
  const [selectedScore, setSelectedScore] = useState(selectedValue);
  const hasLabels = !!startLabel || !!endLabel;

  function selectScore(score: number) {
    setSelectedScore(score);
    onOptionPressed?.(score);
  }

  // Keeps `onOptionPressed` out of the effect's dependencies. If a parent passes a new function on
  // each render, the effect would otherwise run again and replace the user's choice with
  // `selectedValue`.
  const selectNewValue = useEffectEvent(selectScore);
  useEffect(() => {
    // Comparing with null lets a score of 0 through. A change to null or undefined keeps the last
    // score selected.
    if (selectedValue != null) selectNewValue(selectedValue);
  }, [selectedValue]);

  return (
    <View style={styles.selector}>
      <View role="radiogroup" aria-label="Score" style={styles.scores}>
        {createScores(startValue, endValue, step).map((score) => {
          const isSelected = score === selectedScore;
          return (
            <Touchable
              key={score}
              role="radio"
              aria-checked={isSelected}
              onPress={() => selectScore(score)}
              style={[styles.score, isSelected && styles.selectedScore]}
            >
              <Text xClass={['Body2', isSelected ? 'white' : 'rgbBlack']}>{score}</Text>
            </Touchable>
          );
        })}
      </View>
      {hasLabels && (
        <View style={styles.labels}>
          <ScoreLabel text={startLabel} />
          <ScoreLabel text={endLabel} />
        </View>
      )}
    </View>
  );
}

const ScoreLabel = ({ text }: { text?: string }) => (
  <Text xClass={['Label1', 'gray400']} numberOfLines={1} style={styles.label}>
    {text}
  </Text>
);

const styles = StyleSheet.create({
  selector: { gap: 8 },
  scores: { flexDirection: 'row', gap: 6 },
  score: {
    flex: 1,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: 'rgba(28, 158, 249, 0.2)',
  },
  selectedScore: { backgroundColor: 'rgba(28, 158, 249, 1)' },
  labels: { flexDirection: 'row', justifyContent: 'space-between' },
  label: { maxWidth: '45%' },
});
