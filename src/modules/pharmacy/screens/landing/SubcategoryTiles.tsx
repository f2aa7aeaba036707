/*
 * Draws a category's subcategories as square tiles, either in a strip that scrolls sideways or in
 * a grid that wraps. Both layouts render the same tile component, which tells them apart by
 * `tileWidth`: the strip passes a width and the grid passes none. A press on a tile with a title
 * opens the catalog search for that subcategory.
 */
import { useNavigation } from '@react-navigation/native';
import { Image } from 'expo-image';
import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { useHasElapsed } from '@/core/hooks/timers';
import type { FeaturedCategory } from '@/modules/orders/basket/actions';

import { ScreenNames } from '../../routeNames';

type Subcategory = FeaturedCategory['subcategories'][number];

/**
 * The ids differ so that each placeholder has its own key. The empty title leaves the tile blank
 * and also disables its press.
 */
const placeholders: Subcategory[] = ['1', '2', '3', '4', '5'].map((id) => ({ id: `blank ${id}`, title: '' }));

/**
 * The defaults replace only `undefined`. An empty array therefore gives an empty strip, not
 * placeholders.
 */
type StripProps = { subcategories?: Subcategory[]; tileWidth?: number };

/** A row of tiles that scrolls sideways. The tiles are empty until the subcategories are loaded. */
export function SubcategoryStrip({ subcategories = placeholders, tileWidth = 120 }: StripProps) {
  return (
    <FlatList
      horizontal
      data={subcategories}
      keyExtractor={({ id, title }) => id || title}
      renderItem={({ item }) => <SubcategoryRenderItem item={item} tileWidth={tileWidth} />}
      initialNumToRender={5}
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={styles.tiles}
    />
  );
}

/**
 * Renders all tiles at once, unlike the strip, whose list starts with five.
 */
export function SubcategoryGrid({ subcategories, maxColumns }: { subcategories: Subcategory[]; maxColumns: number }) {
  // Three columns give cells of about 33.3%. The lower limit of 1 turns a `maxColumns` of 0 into
  // one full-width column instead of a division by zero.
  const cellWidth = `${100 / Math.max(1, maxColumns)}%` as const;
  return (
    <View style={styles.grid}>
      {subcategories.map((subcategory) => (
        <View key={subcategory.id || subcategory.title} style={[styles.cell, { width: cellWidth }]}>
          <SubcategoryRenderItem item={subcategory} />
        </View>
      ))}
    </View>
  );
}

type TileProps = { item: Subcategory; tileWidth?: number };

function SubcategoryRenderItem({ item: { title, image: imageURL }, tileWidth }: TileProps) {
  const navigation = useNavigation();
  // In the grid, the tile has no width of its own, because it fills its cell.
  const isInGrid = !tileWidth;
  // Each tile waits for a random time, so that the pictures don't all render in the same frame.
  const [pictureDelayMs] = useState(() => 50 + 200 * Math.random());
  // The delay lies between 50 and 250 ms and is kept in state, so re-rendering doesn't draw a new
  // one. The title doesn't wait for it.
  const isPictureVisible = useHasElapsed(pictureDelayMs);
  // The search receives the title, not the id.
  const openSubcategory = () => navigation.navigate(ScreenNames.CatalogSearch, { subcategory: title });
  // In the strip, the picture starts a sixth of the width from the top, which is 20 for a tile of
  // 120.
  return (
    <ShadowPanel onPress={title ? openSubcategory : undefined} style={[styles.tile, { width: tileWidth ?? '100%' }]}>
      <View style={[styles.pictureArea, !isInGrid && { justifyContent: 'flex-start', paddingTop: tileWidth / 6 }]}>
        {isPictureVisible && !!imageURL && (
          <Image accessibilityLabel="" source={{ uri: imageURL }} contentFit="contain" style={styles.picture} />
        )}
      </View>
      <View style={[styles.title, isInGrid && styles.gridTitle]}>
        <Text xClass={[isInGrid ? 'Body3' : 'Label1', 'textCenter']} numberOfLines={isInGrid ? 3 : 2}>
          {title}
        </Text>
      </View>
    </ShadowPanel>
  );
}

/**
 * The grid lines up with the strip: 15 + 5 leaves 20 at the sides, and two cell paddings of 5
 * match the gap of 10.
 */
const styles = StyleSheet.create({
  strip: { marginVertical: -10 },
  tiles: { gap: 10, padding: 20 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 15, paddingVertical: 5 },
  cell: { padding: 5 },
  tile: { aspectRatio: 1, borderRadius: 10 },
  pictureArea: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  picture: { width: '50%', aspectRatio: 1 },
  title: { minHeight: 26, justifyContent: 'center', marginHorizontal: 8, marginBottom: 8 },
  gridTitle: { marginHorizontal: 12, marginBottom: 16 },
});
