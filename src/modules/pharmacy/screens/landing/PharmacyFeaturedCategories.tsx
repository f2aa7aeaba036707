import { useContext, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/components/text/StyledText';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { useHasElapsed } from '@/core/hooks/timers';
import { TileDimensionsContext } from '@/core/layout/TileDimensionsProvider';
import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import { SectionViewAllButton } from '@/modules/directory/components/SectionViewAllButton';
import type { FeaturedCategory as Category } from '@/modules/orders/basket/actions';
import { systemName } from '@/platform/device/device';

import { getCategories } from '../../service';
import { SubcategoryGrid, SubcategoryStrip } from './SubcategoryTiles';

/** On Android, rendering the whole page at once is slow, so the page renders its parts one after another. */
const isRenderingSlow = systemName === 'android';
const categoriesDelayMs = isRenderingSlow ? 800 : 0;
const delayPerCategoryMs = isRenderingSlow ? 200 : 0;

/** `categories` is undefined until the categories are loaded and the page is ready to render them. */
export function useFeaturedCategories() {
  const storedCategories = useAppSelector((state) => state.Pharmacy.featuredCategories);
  // On Android, let the rest of the page render first. On other systems, `categoriesDelayMs` is 0.
  const hasDelayElapsed = useHasElapsed(categoriesDelayMs);
  // `getCategories` saves the categories in the store, so its result is not needed here.
  const { isLoaded, hasFailed, refresh } = useQuery(() => getCategories({}), []);
  const canShowStoredCategories = isLoaded || storedCategories.length > 0;
  const categories = hasDelayElapsed && canShowStoredCategories ? storedCategories : undefined;
  return { isReady: hasDelayElapsed, categories, hasFailed, refresh };
}

type Props = ReturnType<typeof useFeaturedCategories>;

export function PharmacyFeaturedCategories({ categories, hasFailed, refresh }: Props) {
  return (
    <View style={styles.categories}>
      {categories ? (
        categories.map((category, index) => (
          <FeaturedCategory key={category.id || category.title} category={category} index={index} />
        ))
      ) : (
        <LoadingOrError contentName="The categories" hasFailed={hasFailed} onRetry={refresh} />
      )}
    </View>
  );
}

function FeaturedCategory({ category: { title, subcategories }, index }: { category: Category; index: number }) {
  const tileDimensions = useContext(TileDimensionsContext);
  // Rendering all categories at once is slow on Android. On other systems, `delayPerCategoryMs` is 0.
  const hasDelayElapsed = useHasElapsed(delayPerCategoryMs * index);
  const [isExpanded, setIsExpanded] = useState(false);
  const renderTiles = () => {
    const arePlaceholdersShown = !hasDelayElapsed || !tileDimensions;
    if (arePlaceholdersShown) return <SubcategoryStrip tileWidth={tileDimensions?.tileWidth} />;
    if (isExpanded) return <SubcategoryGrid subcategories={subcategories} maxColumns={tileDimensions.maxColumns} />;
    return <SubcategoryStrip subcategories={subcategories} tileWidth={tileDimensions.tileWidth} />;
  };
  return (
    <View>
      <View style={styles.heading}>
        <Text role="heading" xClass={['Title1', 'flex']} allowFontScaling={false}>
          {title}
        </Text>
        {tileDimensions && subcategories.length > tileDimensions.tileCount && (
          <SectionViewAllButton isBeingViewed={isExpanded} onPress={() => setIsExpanded(!isExpanded)} />
        )}
      </View>
      {renderTiles()}
    </View>
  );
}

const styles = StyleSheet.create({
  categories: { flexGrow: 1, gap: 10, paddingTop: 4 },
  heading: { zIndex: 1, flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 20 },
});
