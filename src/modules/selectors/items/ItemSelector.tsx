import { FlatList, StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { EmptyState } from '@/components/widgets/notes/EmptyState';
import { EmptyStateInfo } from '@/components/widgets/notes/emptyStates';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { RefreshControl } from '@/platform/views/RefreshControl';
import { Language } from '@/texts/Language';

import { DefaultRenderItem } from './DefaultRenderItem';
import { ListError, ListHeader } from './ListHeader';
import type { ItemSelectorParams } from './types';
import { type ItemSelectorProps, useItemSelector } from './useItemSelector';

/**
 * Replaces missing route params. This object is a constant, because a new object would count as a change of the route
 * params.
 */
const noParams = {} as ItemSelectorParams;

/**
 * A screen with a list from which the patient selects one or several rows, for example a city. The item selector
 * returns the selected rows to the previous screen.
 */
export function ItemSelector({ route }: ScreenProps<'Flow__Selectors/ItemSelector'>) {
  const itemSelector = useItemSelector(route.params ?? noParams);
  return (
    <PlainScreen
      title={itemSelector.title}
      topBarType="default"
      disableScroll
      ready={itemSelector.state.ready}
      lastComponent={<ConfirmArea {...itemSelector} />}
      lastComponentFloating={false}
    >
      <Rows {...itemSelector} />
    </PlainScreen>
  );
}

function Rows(props: ItemSelectorProps) {
  const { state, listConfig, getRowKey } = props;
  const Row = listConfig.renderItem ?? DefaultRenderItem;
  const renderRow = ({ item: row }: { item: unknown }) => {
    if (!row) return null;
    return (
      <Row
        item={row}
        selected={props.isRowSelected(row)}
        onPress={props.onRowPress}
        __titleKey={state.titleKey}
        __subtitleKey={state.subtitleKey}
        {...listConfig.extraRenderItemProps}
      />
    );
  };

  // While the list is loading or after an error, an empty list doesn't mean that there are no items.
  const canShowEmptyMessage = !state.refreshing && !props.hasError;
  const EmptyMessage = props.hasNoResults ? NoResults : listConfig.emptyComponent;

  return (
    <FlatList
      role={state.multiple ? 'group' : 'radiogroup'}
      aria-label={props.title}
      data={props.rows}
      keyExtractor={(row, index) => `${getRowKey(row)}_${index}`}
      renderItem={renderRow}
      ListHeaderComponent={
        <View style={styles.header}>
          <ListHeader {...props} />
        </View>
      }
      ListFooterComponent={state.errorObject?.isAtEnd ? <ListError {...props} /> : listConfig.ListFooterComponent}
      ListEmptyComponent={canShowEmptyMessage ? EmptyMessage : undefined}
      refreshControl={<RefreshControl refreshing={Boolean(state.refreshing)} enabled={false} />}
      keyboardShouldPersistTaps="handled"
      initialNumToRender={14}
      windowSize={5}
      contentContainerStyle={styles.content}
      {...listConfig.flatListProps}
    />
  );
}

const NoResults = () => <EmptyState {...EmptyStateInfo['Services Results']} />;

/** The terms and conditions, and the button that confirms the selection. Some lists have neither. */
function ConfirmArea({ state, listConfig, confirmSelection }: ItemSelectorProps) {
  const { showtNc: hasTerms, agreements, selectedValues } = state;
  const hasButton = hasConfirmButton(state, listConfig);
  const hasAcceptedTerms = Boolean(agreements?.every(Boolean));
  const mustAcceptTerms = hasTerms && !hasAcceptedTerms;
  return (
    <>
      {hasTerms && listConfig.tNc__noteButton?.()}
      {hasButton && (
        <BottomButton
          onlyPrimary
          primaryTitle={listConfig.buttonTitle?.() || Language.get('txt202')}
          primaryDisabled={!selectedValues.length || mustAcceptTerms}
          onPressPrimary={confirmSelection}
          {...listConfig.bottomButtonProps?.()}
        />
      )}
    </>
  );
}

function hasConfirmButton(
  { multiple: canSelectSeveral, showConfirmButton }: ItemSelectorProps['state'],
  listConfig: ItemSelectorProps['listConfig'],
): boolean {
  // Without the button, the patient could not finish the selection of several rows.
  if (canSelectSeveral) return true;
  if (!showConfirmButton) return false;
  const isButtonHidden = listConfig.showConfirmButtonCondition?.() === false;
  return !isButtonHidden;
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, padding: 20 },
  header: { gap: 10, paddingBottom: 10 },
});
