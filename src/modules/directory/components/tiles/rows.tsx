import { memo, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { useTimeout } from '@/core/hooks/timers';

import type { PageIndex } from '../../pages/DirectoryPages';
import { getVXGridItemURI } from '../../pages/gridRows';
import type { ReferenceItem } from '../../types';
import { GridTile, type GridTileProps } from './GridTile';

type Section = {
  dataID: PageIndex;
  /** Shows no pictures, even of items that have one. */
  textOnly?: boolean;
  onPressCategoryItem: (item: ReferenceItem, dataID: PageIndex) => void;
};

type RowProps = Section & { data: ReferenceItem[] };

type PictureRowProps = RowProps & {
  /** Whether the row is on the screen. */
  shouldShow: boolean;
  /** A tile's side. */
  tileDimensions: number;
};

type ItemProps = Section & Pick<GridTileProps, 'containerStyle' | 'labelContainerStyle'> & { item: ReferenceItem };

const DirectoryGridItem = ({ item, dataID, textOnly, onPressCategoryItem, ...looks }: ItemProps) => (
  <GridTile
    {...looks}
    label={item.name}
    source={textOnly ? undefined : getVXGridItemURI(item)}
    onPress={() => onPressCategoryItem(item, dataID)}
  />
);

const keyOf = ({ id, uri }: ReferenceItem, index: number) => id || uri || String(index);

const SquareItem = ({ side, ...item }: ItemProps & { side: number }) => (
  <View style={{ width: side, height: side }}>
    <DirectoryGridItem {...item} />
  </View>
);

const Placeholder = ({ height }: { height: number }) => (
  <View style={{ height }}>
    <ActivityLoaderScreen />
  </View>
);

/** A whole section in one row that scrolls sideways. Its tiles come once it has been seen, and then stay. */
export const Row__HorizontalItems = memo(function Row__HorizontalItems(
  props: PictureRowProps & { index: number; tileCount: number },
) {
  const { data, shouldShow, tileDimensions: side, tileCount, index, ...section } = props;
  const [isShown, setIsShown] = useState(false);
  const [wasSeen, setWasSeen] = useState(false);
  if (shouldShow && !wasSeen) setWasSeen(true);
  // Rows that come into sight together don't all draw in one frame.
  useTimeout((index % 3) * 200, () => setIsShown(true), wasSeen);

  if (!isShown) return <Placeholder height={side} />;
  return (
    <FlatList
      horizontal
      data={data}
      keyExtractor={keyOf}
      renderItem={({ item }) => <SquareItem {...section} item={item} side={side} />}
      initialNumToRender={tileCount}
      windowSize={Math.max(2, tileCount)}
      showsHorizontalScrollIndicator={false}
      style={styles.scrolled}
      contentContainerStyle={styles.scrolledContent}
    />
  );
});

/** One row of a grid, drawn only while it is on the screen. */
export const Row__HasImageItems = memo(function Row__HasImageItems(props: PictureRowProps) {
  const { data, shouldShow, tileDimensions: side, ...section } = props;
  if (!shouldShow) return <Placeholder height={side} />;
  return (
    <View style={styles.row}>
      {data.map((item, index) => (
        <SquareItem key={keyOf(item, index)} {...section} item={item} side={side} />
      ))}
    </View>
  );
});

export const Row__TextOnlyItems = memo(function Row__TextOnlyItems({ data, ...section }: RowProps) {
  return (
    <View style={styles.row}>
      {data.map((item, index) => (
        <DirectoryGridItem
          key={keyOf(item, index)}
          {...section}
          item={item}
          textOnly
          containerStyle={styles.textTile}
          labelContainerStyle={styles.textLabel}
        />
      ))}
    </View>
  );
});

/** A row that scrolls cuts off what reaches beyond it, so it gets room for its tiles' shadows. */
const shadowRoom = 12;

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10, paddingHorizontal: 20 },
  scrolled: { marginVertical: -shadowRoom },
  scrolledContent: { gap: 10, paddingHorizontal: 20, paddingVertical: shadowRoom },
  textTile: { minWidth: 130, minHeight: 45, aspectRatio: 'auto' },
  textLabel: { maxWidth: '80%', alignItems: 'center', paddingHorizontal: 20, paddingVertical: 15 },
});
