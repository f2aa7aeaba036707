import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@/components/buttons/Touchable';
import { Text } from '@/components/text/StyledText';

type Props = {
  /** Counts as pressed whenever it changes. */
  selectedValue?: number | null;
  onOptionPressed?: (score: number) => void;
  startValue?: number;
  endValue?: number;
  step?: number;
  startLabel?: string;
  endLabel?: string;
};

function getOptions(start: number, end: number, step: number): number[] {
  const stride = Math.max(step, 1);
  return Array.from({ length: Math.floor((end - start) / stride) + 1 }, (_, index) => start + index * stride);
}

export function FeedbackScoreSelector(props: Props) {
  const { selectedValue, onOptionPressed, startValue = 0, endValue = 5, step = 1, startLabel, endLabel } = props;
  const [selected, setSelected] = useState(selectedValue);

  function select(score: number) {
    setSelected(score);
    onOptionPressed?.(score);
  }

  const takeOver = useEffectEvent(select);
  useEffect(() => {
    if (selectedValue != null) takeOver(selectedValue);
  }, [selectedValue]);

  return (
    <View style={styles.selector}>
      <View role="radiogroup" aria-label="Score" style={styles.scores}>
        {getOptions(startValue, endValue, step).map((score) => (
          <Touchable
            key={score}
            role="radio"
            aria-checked={score === selected}
            onPress={() => select(score)}
            style={[styles.score, score === selected && styles.selected]}
          >
            <Text xClass={['Body2', score === selected ? 'white' : 'rgbBlack']}>{score}</Text>
          </Touchable>
        ))}
      </View>
      {startLabel || endLabel ? (
        <View style={styles.labels}>
          <EndLabel text={startLabel} />
          <EndLabel text={endLabel} />
        </View>
      ) : null}
    </View>
  );
}

const EndLabel = ({ text }: { text?: string }) => (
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
  selected: { backgroundColor: 'rgba(28, 158, 249, 1)' },
  labels: { flexDirection: 'row', justifyContent: 'space-between' },
  label: { maxWidth: '45%' },
});
