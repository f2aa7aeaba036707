import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { renderNodeOrComponent } from '@/components/renderNodeOrComponent';
import { Text } from '@/components/text/StyledText';
import { LiveSearch } from '@/components/widgets/LiveSearch';

import { searchPlaceHolders } from './constants';
import type { ItemList } from './useItemSelector';

export function ListHeader(list: ItemList) {
  const { state, modifier } = list;
  const placeholder = state.searchPlaceholder || searchPlaceHolders[list.dataType] || 'Type to search...';
  return (
    <>
      {renderNodeOrComponent(modifier.headerTopComponent, {})}
      {state.searchable && (
        <LiveSearch
          aria-label={placeholder}
          placeholder={placeholder}
          value={state.searchString}
          onChangeText={list.searchFieldUpdate}
        />
      )}
      {list.tellsError && !state.errorObject?.isAtEnd && <Problem {...list} />}
      {renderNodeOrComponent(modifier.headerBottomComponent, {})}
    </>
  );
}

export function Problem({ state, rows, modifier }: ItemList) {
  if (!modifier.retry) {
    return (
      <Text role="alert" xClass={['error', 'textCenter']}>
        {state.errorObject?.message}
      </Text>
    );
  }
  const missing = state.errorObject?.isAtEnd ? 'fetch more data' : rows.length ? 'fetch latest data' : 'retrieve data';
  return (
    <View style={styles.row}>
      <Text role="alert" xClass="error" style={styles.message}>
        Failed to {missing}
      </Text>
      <Button xClass="btn004Blue" title="Retry" onPress={modifier.retry} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  message: { flex: 1 },
});
