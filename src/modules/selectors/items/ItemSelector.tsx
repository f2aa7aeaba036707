import { FlatList, StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { RefreshControl } from '@/platform/views/RefreshControl';
import { Language } from '@/texts/Language';

import { DefaultRenderItem } from './DefaultRenderItem';
import { ListHeader, Problem } from './ListHeader';
import type { ItemSelectorParams } from './types';
import { type ItemList, useItemSelector } from './useItemSelector';

const noParams = {} as ItemSelectorParams;

/** The app's one list to search, choose from and return. */
export function ItemSelector({ route }: ScreenProps<'Flow__Selectors/ItemSelector'>) {
  const list = useItemSelector(route.params ?? noParams);
  return (
    <PlainScreen
      title={list.title}
      topBarType="default"
      disableScroll
      ready={list.state.ready}
      lastComponent={<Bottom {...list} />}
      lastComponentFloating={false}
    >
      <Rows {...list} />
    </PlainScreen>
  );
}

function Rows(list: ItemList) {
  const { state, modifier, keyOf } = list;
  const Row = modifier.renderItem ?? DefaultRenderItem;
  const isKnownToBeEmpty = !state.refreshing && !list.hasError;
  const Empty = list.foundNothing ? NoResults : modifier.emptyComponent;
  return (
    <FlatList
      role={state.multiple ? 'group' : 'radiogroup'}
      aria-label={list.title}
      data={list.rows}
      keyExtractor={(row, index) => `${keyOf(row)}_${index}`}
      renderItem={({ item }) =>
        item ? (
          <Row
            item={item}
            selected={list.isItemSelected(item)}
            onPress={list.onSelectItem}
            __titleKey={state.titleKey}
            __subtitleKey={state.subtitleKey}
            {...modifier.extraRenderItemProps}
          />
        ) : null
      }
      ListHeaderComponent={
        <View style={styles.header}>
          <ListHeader {...list} />
        </View>
      }
      ListFooterComponent={state.errorObject?.isAtEnd ? <Problem {...list} /> : modifier.ListFooterComponent}
      ListEmptyComponent={isKnownToBeEmpty ? Empty : undefined}
      refreshControl={<RefreshControl refreshing={Boolean(state.refreshing)} enabled={false} />}
      keyboardShouldPersistTaps="handled"
      initialNumToRender={14}
      windowSize={5}
      contentContainerStyle={styles.content}
      {...modifier.flatListProps}
    />
  );
}

const NoResults = () => <EmptyState {...EmptyStateInfo['Services Results']} />;

function Bottom({ state, modifier, confirmSelectedItem }: ItemList) {
  const { multiple, showConfirmButton, showtNc, agreements, selectedValues } = state;
  const hasButton = multiple || (showConfirmButton && modifier.showConfirmButtonCondition?.() !== false);
  const lacksAgreement = showtNc && !agreements?.every(Boolean);
  return (
    <>
      {showtNc && modifier.tNc__noteButton?.()}
      {hasButton && (
        <BottomButton
          onlyPrimary
          primaryTitle={modifier.buttonTitle?.() || Language.get('txt202')}
          primaryDisabled={!selectedValues.length || lacksAgreement}
          onPressPrimary={confirmSelectedItem}
          {...modifier.bottomButtonProps?.()}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, padding: 20 },
  header: { gap: 10, paddingBottom: 10 },
});
