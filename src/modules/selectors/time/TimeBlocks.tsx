import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { RadioButton } from '@/components/buttons/RadioButton';
import { Headings } from '@/components/text/Headings';

export type TimeBlock = { id: string; description: string };

type Props = { heading: string; blocks: readonly TimeBlock[]; value?: TimeBlock; onChange: (block: TimeBlock) => void };

/** Stretches of a day, as many to a row as there is room for. */
export function RenderItem__TimeBlocks({ heading, blocks, value, onChange }: Props) {
  const window = useWindowDimensions();
  const [measured, setMeasured] = useState(0);
  // Until it is measured: the window less the usual margins.
  const columns = columnsFor(measured || window.width - 70);

  return (
    <>
      <Headings heading={heading} />
      <View style={styles.area}>
        <View
          role="radiogroup"
          aria-label={heading}
          onLayout={({ nativeEvent }) => setMeasured(nativeEvent.layout.width)}
          style={styles.grid}
        >
          {blocks.map((block) => (
            <View key={block.id} style={[styles.cell, { width: `${Math.floor(1000 / columns) / 10}%` }]}>
              <RadioButton
                isChosen={block.id === value?.id}
                title={block.description}
                style={styles.block}
                onPress={() => onChange(block)}
              />
            </View>
          ))}
        </View>
      </View>
    </>
  );
}

function columnsFor(width: number): number {
  const narrowest = width <= 240 ? 115 : 135;
  const gaps = 10 * Math.floor(width / narrowest) - 1;
  return Math.max(1, Math.floor((width - gaps) / narrowest));
}

const styles = StyleSheet.create({
  area: { marginTop: 20, marginHorizontal: 15 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginVertical: -5 },
  cell: { padding: 5 },
  block: { width: '100%' },
});
