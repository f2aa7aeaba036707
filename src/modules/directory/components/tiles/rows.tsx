import { memo, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { ActivityLoaderScreen } from '@/components/widgets/ActivityLoaderScreen';
import { useTimeout } from '@/core/hooks/timers';

import type { DirectoryListId } from '../../pages/DirectoryPages';
import { getVXGridItemURI } from '../../pages/gridRows';
import type { ReferenceItem } from '../../types';
import { GridTile, type GridTileProps } from './GridTile';

type ListProps = {
  listId: DirectoryListId;
  textOnly?: boolean;
  onPressItem: (item: ReferenceItem, listId: DirectoryListId) => void;
};

type RowProps = ListProps & { items: ReferenceItem[] };

type PictureRowProps = RowProps & { isVisible: boolean; tileSize: number };

type ItemTileProps = ListProps &
  Pick<GridTileProps, 'containerStyle' | 'labelContainerStyle'> & { item: ReferenceItem };

const ItemTile = ({ item, listId, textOnly, onPressItem, ...tileStyles }: ItemTileProps) => (
  <GridTile
    {...tileStyles}
    label={item.name}
    source={textOnly ? undefined : getVXGridItemURI(item)}
    onPress={() => onPressItem(item, listId)}
  />
);

const SquareItemTile = ({ tileSize, ...itemTileProps }: ItemTileProps & { tileSize: number }) => (
  <View style={{ width: tileSize, height: tileSize }}>
    <ItemTile {...itemTileProps} />
  </View>
);

const getItemKey = ({ id, uri }: ReferenceItem, index: number) => id || uri || String(index);

const Placeholder = ({ height }: { height: number }) => (
  <View style={{ height }}>
    <ActivityLoaderScreen />
  </View>
);

type HorizontalRowProps = PictureRowProps & {
  index: number;
  /** The number of tiles that fit on the screen. */
  tileCount: number;
};

/** A row that scrolls sideways. The tiles are rendered when the row is visible for the first time. */
export const Row__HorizontalItems = memo(function Row__HorizontalItems(props: HorizontalRowProps) {
  const { items, isVisible, tileSize, tileCount, index, ...listProps } = props;
  const [areTilesRendered, setAreTilesRendered] = useState(false);
  const [hasBeenVisible, setHasBeenVisible] = useState(false);
  if (isVisible && !hasBeenVisible) setHasBeenVisible(true);
  // If several rows become visible together, render them one after the other, so that no frame takes too long.
  const renderDelayMs = (index % 3) * 200;
  useTimeout(renderDelayMs, () => setAreTilesRendered(true), hasBeenVisible);

  if (!areTilesRendered) return <Placeholder height={tileSize} />;
  return (
    <FlatList
      horizontal
      data={items}
      keyExtractor={getItemKey}
      renderItem={({ item }) => <SquareItemTile {...listProps} item={item} tileSize={tileSize} />}
      initialNumToRender={tileCount}
      windowSize={Math.max(2, tileCount)}
      showsHorizontalScrollIndicator={false}
      style={styles.horizontalList}
      contentContainerStyle={styles.horizontalContent}
    />
  );
});

/** A grid row of tiles with pictures. The tiles are only rendered while the row is visible. */
export const Row__HasImageItems = memo(function Row__HasImageItems(props: PictureRowProps) {
  const { items, isVisible, tileSize, ...listProps } = props;
  if (!isVisible) return <Placeholder height={tileSize} />;
  return (
    <View style={styles.gridRow}>
      {items.map((item, index) => (
        <SquareItemTile key={getItemKey(item, index)} {...listProps} item={item} tileSize={tileSize} />
      ))}
    </View>
  );
});

export const Row__TextOnlyItems = memo(function Row__TextOnlyItems({ items, ...listProps }: RowProps) {
  return (
    <View style={styles.gridRow}>
      {items.map((item, index) => (
        <ItemTile
          key={getItemKey(item, index)}
          {...listProps}
          item={item}
          textOnly
          containerStyle={styles.textTile}
          labelContainerStyle={styles.textLabel}
        />
      ))}
    </View>
  );
});

/** A horizontal list clips its content, so the list needs space for the shadows of the tiles. */
const shadowSpace = 12;

const styles = StyleSheet.create({
  gridRow: { flexDirection: 'row', gap: 10, paddingHorizontal: 20 },
  horizontalList: { marginVertical: -shadowSpace },
  horizontalContent: { gap: 10, paddingHorizontal: 20, paddingVertical: shadowSpace },
  textTile: { minWidth: 130, minHeight: 45, aspectRatio: 'auto' },
  textLabel: { maxWidth: '80%', alignItems: 'center', paddingHorizontal: 20, paddingVertical: 15 },
});
