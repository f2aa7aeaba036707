import { createContext, useContext, useEffect, useState } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

const RaiseContext = createContext<((isRaised: boolean) => void) | undefined>(undefined);

/**
 * A view that is raised above its siblings while any view inside it is raised. The `zIndex` of a view only applies
 * among its siblings, so the parent views must be raised too.
 */
export function RaisableView({ style, children }: Pick<ViewProps, 'style' | 'children'>) {
  const [isRaised, setIsRaised] = useState(false);
  // This hook also raises the parent `RaisableView`, if there is one.
  const raisedStyle = useRaisedStyle(isRaised);
  return (
    <RaiseContext value={setIsRaised}>
      <View style={[style, raisedStyle]}>{children}</View>
    </RaiseContext>
  );
}

/** Returns the style that raises a view above its siblings. Also raises each `RaisableView` that contains this view. */
export function useRaisedStyle(isRaised = false) {
  const raiseParent = useContext(RaiseContext);
  useEffect(() => {
    if (!isRaised) return;
    raiseParent?.(true);
    return () => raiseParent?.(false);
  }, [isRaised, raiseParent]);
  return isRaised && styles.raised;
}

const styles = StyleSheet.create({ raised: { zIndex: 99 } });
