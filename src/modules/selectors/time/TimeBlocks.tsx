import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { RadioButton } from '@/components/buttons/RadioButton';
import { Headings } from '@/components/text/Headings';

/** A time or a part of the day, such as "8AM - 10AM". */
export type TimeBlock = { id: string; description: string };

type Props = { heading: string; blocks: readonly TimeBlock[]; value?: TimeBlock; onChange: (block: TimeBlock) => void };

/** The left and the right margin together. Used until the grid has been measured. */
const usualMargins = 70;
const columnGap = 10;

/** Lets the patient select a time block from a grid. */
export function RenderItem__TimeBlocks({ heading, blocks, value: selectedBlock, onChange }: Props) {
  const { width: windowWidth } = useWindowDimensions();
  /** 0 until the grid has been measured. */
  const [gridWidth, setGridWidth] = useState(0);
  const columnCount = getColumnCount(gridWidth || windowWidth - usualMargins);
  // Round down to one decimal place, so that all columns fit.
  const columnPercentage = Math.floor(1000 / columnCount) / 10;

  return (
    <>
      <Headings heading={heading} />
      <View style={styles.container}>
        <View
          role="radiogroup"
          aria-label={heading}
          onLayout={({ nativeEvent }) => setGridWidth(nativeEvent.layout.width)}
          style={styles.grid}
        >
          {blocks.map((block) => (
            <View key={block.id} style={[styles.cell, { width: `${columnPercentage}%` }]}>
              <RadioButton
                isChosen={block.id === selectedBlock?.id}
                title={block.description}
                style={styles.button}
                onPress={() => onChange(block)}
              />
            </View>
          ))}
        </View>
      </View>
    </>
  );
}

function getColumnCount(gridWidth: number): number {
  const isNarrowGrid = gridWidth <= 240;
  const minColumnWidth = isNarrowGrid ? 115 : 135;
  const columnCountWithoutGaps = Math.floor(gridWidth / minColumnWidth);
  const totalGap = columnGap * columnCountWithoutGaps - 1;
  return Math.max(1, Math.floor((gridWidth - totalGap) / minColumnWidth));
}

const styles = StyleSheet.create({
  container: { marginTop: 20, marginHorizontal: 15 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginVertical: -5 },
  cell: { padding: 5 },
  button: { width: '100%' },
});
