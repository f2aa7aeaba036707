import { createContext, useContext, useEffect, useState } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

const RaiseParentContext = createContext<((isRaised: boolean) => void) | undefined>(undefined);

/**
 * A view that is raised above its siblings while any view inside it is raised. The `zIndex` of a view only applies
 * among its siblings, so the parent views must be raised too.
 */
export function RaisableView({ style, children }: Pick<ViewProps, 'style' | 'children'>) {
  const [isChildRaised, setIsChildRaised] = useState(false);
  const raisedStyle = useRaiseWithParents(isChildRaised);
  return (
    <RaiseParentContext value={setIsChildRaised}>
      <View style={[style, raisedStyle]}>{children}</View>
    </RaiseParentContext>
  );
}

export function useRaiseWithParents(isRaised = false) {
  const raiseParent = useContext(RaiseParentContext);
  useEffect(() => {
    if (!isRaised) return;
    raiseParent?.(true);
    return () => raiseParent?.(false);
  }, [isRaised, raiseParent]);
  return isRaised && styles.raised;
}

const styles = StyleSheet.create({ raised: { zIndex: 99 } });
