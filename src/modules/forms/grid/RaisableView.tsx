import { createContext, useContext, useEffect, useState } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

const RaiseParentContext = createContext<((isRaised: boolean) => void) | undefined>(undefined);

/** Moves in front of its neighbours while a component inside it calls `useRaiseWithParents(true)`. */
export function RaisableView({ style, children }: Pick<ViewProps, 'style' | 'children'>) {
  const [isChildRaised, setIsChildRaised] = useState(false);
  // Raises this view, and also the next `RaisableView` around it.
  const raisedStyle = useRaiseWithParents(isChildRaised);
  return (
    <RaiseParentContext value={setIsChildRaised}>
      <View style={[style, raisedStyle]}>{children}</View>
    </RaiseParentContext>
  );
}

/**
 * Returns a style that draws a component above its neighbours while `isRaised` is true. A `zIndex` only applies among
 * siblings, so the hook also raises each `RaisableView` around the component.
 */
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
