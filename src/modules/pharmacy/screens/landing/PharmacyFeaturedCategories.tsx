import { useContext, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useHasElapsed } from '@/core/hooks/timers';
import { TileDimensionsContext } from '@/core/layout/TileDimensionsProvider';
import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import { SectionViewAllButton } from '@/modules/directory/components/SectionViewAllButton';
import type { FeaturedCategory as Category } from '@/modules/orders/basket/actions';
import { systemName } from '@/platform/device/device';

import { getCategories } from '../../service';
import { SubcategoryGrid, SubcategoryStrip } from './SubcategoryTiles';

/** Android spreads the first drawing out in time. */
const isSlow = systemName === 'android';

export function useFeaturedCategories() {
  const stored = useAppSelector((state) => state.Pharmacy.featuredCategories);
  const isReady = useHasElapsed(isSlow ? 800 : 0);
  const { isLoaded, hasFailed, refresh } = useRead(() => getCategories({}), []);
  const categories = isReady && (isLoaded || stored.length > 0) ? stored : undefined;
  return { isReady, categories, hasFailed, refresh };
}

type Props = ReturnType<typeof useFeaturedCategories>;

export function PharmacyFeaturedCategories({ categories, hasFailed, refresh }: Props) {
  return (
    <View style={styles.blocks}>
      {categories?.map((category, index) => (
        <FeaturedCategory key={category.id || category.title} category={category} index={index} />
      )) ?? <LoadingOrError contentName="The categories" hasFailed={hasFailed} onRetry={refresh} />}
    </View>
  );
}

function FeaturedCategory({ category: { title, subcategories }, index }: { category: Category; index: number }) {
  const tiles = useContext(TileDimensionsContext);
  const isReady = useHasElapsed(isSlow ? 200 * index : 0) && !!tiles;
  const [isExpanded, setIsExpanded] = useState(false);
  return (
    <View>
      <View style={styles.heading}>
        <Text role="heading" xClass={['Title1', 'flex']} allowFontScaling={false}>
          {title}
        </Text>
        {tiles && subcategories.length > tiles.tileCount && (
          <SectionViewAllButton isBeingViewed={isExpanded} onPress={() => setIsExpanded(!isExpanded)} />
        )}
      </View>
      {isReady && isExpanded ? (
        <SubcategoryGrid subcategories={subcategories} maxColumns={tiles.maxColumns} />
      ) : (
        <SubcategoryStrip subcategories={isReady ? subcategories : undefined} tileWidth={tiles?.tileWidth} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  blocks: { flexGrow: 1, gap: 10, paddingTop: 4 },
  heading: { zIndex: 1, flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 20 },
});
