import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { renderNodeOrComponent } from '@/components/renderNodeOrComponent';
import { Text } from '@/components/text/StyledText';
import { LiveSearch } from '@/components/widgets/LiveSearch';

import { searchPlaceHolders } from './constants';
import type { ItemSelectorProps } from './useItemSelector';

/** The content above the rows: the search field, the error message, and the components that some lists add. */
export function ListHeader(props: ItemSelectorProps) {
  const { state, listConfig } = props;
  const placeholder = state.searchPlaceholder || searchPlaceHolders[props.dataType] || 'Type to search...';
  const isErrorBelowRows = state.errorObject?.isAtEnd;
  return (
    <>
      {renderNodeOrComponent(listConfig.headerTopComponent, {})}
      {state.searchable && (
        <LiveSearch
          aria-label={placeholder}
          placeholder={placeholder}
          value={state.searchString}
          onChangeText={props.updateSearchText}
        />
      )}
      {props.shouldShowError && !isErrorBelowRows && <ListError {...props} />}
      {renderNodeOrComponent(listConfig.headerBottomComponent, {})}
    </>
  );
}

export function ListError(props: ItemSelectorProps) {
  const { errorObject } = props.state;
  const { retry: fetchRowsAgain } = props.listConfig;
  if (!fetchRowsAgain) {
    return (
      <Text role="alert" xClass={['error', 'textCenter']}>
        {errorObject?.message}
      </Text>
    );
  }
  return (
    <View style={styles.row}>
      <Text role="alert" xClass="error" style={styles.message}>
        Failed to {getFailedAction(props)}
      </Text>
      <Button xClass="btn004Blue" title="Retry" onPress={fetchRowsAgain} />
    </View>
  );
}

function getFailedAction({ state, rows }: ItemSelectorProps): string {
  if (state.errorObject?.isAtEnd) return 'fetch more data';
  return rows.length ? 'fetch latest data' : 'retrieve data';
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  message: { flex: 1 },
});
