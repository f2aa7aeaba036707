import { useNavigation } from '@react-navigation/native';
import { Image } from 'expo-image';
import { FlatList, StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { useHasElapsed } from '@/core/hooks/timers';
import type { FeaturedCategory } from '@/modules/orders/basket/actions';

import { ScreenNames } from '../../routeNames';

type Subcategory = FeaturedCategory['subcategories'][number];

const blanks = ['1', '2', '3', '4', '5'].map((id) => ({ id: `blank ${id}`, title: '' }));

/** Without subcategories it holds the place with blank tiles. */
export function SubcategoryStrip(props: { subcategories?: Subcategory[]; tileWidth?: number }) {
  const { subcategories = blanks, tileWidth = 120 } = props;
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

export function SubcategoryGrid({ subcategories, maxColumns }: { subcategories: Subcategory[]; maxColumns: number }) {
  const width = `${100 / Math.max(1, maxColumns)}%` as const;
  return (
    <View style={styles.grid}>
      {subcategories.map((item) => (
        <View key={item.id || item.title} style={[styles.cell, { width }]}>
          <SubcategoryRenderItem item={item} />
        </View>
      ))}
    </View>
  );
}

function SubcategoryRenderItem({ item: { title, image }, tileWidth }: { item: Subcategory; tileWidth?: number }) {
  const navigation = useNavigation();
  // Each at its own moment, so that they don't all fall into one frame.
  const showsPicture = useHasElapsed(50 + 200 * Math.random());
  const open = () => navigation.navigate(ScreenNames.CatalogSearch, { subcategory: title });
  return (
    <ShadowPanel onPress={title ? open : undefined} style={[styles.tile, { width: tileWidth ?? '100%' }]}>
      <View style={[styles.above, !!tileWidth && { justifyContent: 'flex-start', paddingTop: tileWidth / 6 }]}>
        {showsPicture && !!image && (
          <Image accessibilityLabel="" source={{ uri: image }} contentFit="contain" style={styles.picture} />
        )}
      </View>
      <View style={[styles.label, !tileWidth && styles.gridLabel]}>
        <Text xClass={[tileWidth ? 'Label1' : 'Body3', 'textCenter']} numberOfLines={tileWidth ? 2 : 3}>
          {title}
        </Text>
      </View>
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  strip: { marginVertical: -10 },
  tiles: { gap: 10, padding: 20 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 15, paddingVertical: 5 },
  cell: { padding: 5 },
  tile: { aspectRatio: 1, borderRadius: 10 },
  above: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  picture: { width: '50%', aspectRatio: 1 },
  label: { minHeight: 26, justifyContent: 'center', marginHorizontal: 8, marginBottom: 8 },
  gridLabel: { marginHorizontal: 12, marginBottom: 16 },
});
