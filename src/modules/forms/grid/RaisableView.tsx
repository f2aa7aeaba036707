import { createContext, useContext, useEffect, useState } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

/** Raises or lowers the `RaisableView` around a component. Raised views are drawn in front of their siblings. */
const SetParentRaisedContext = createContext<((isRaised: boolean) => void) | undefined>(undefined);

/** While a component inside this view is raised (drawn in front of its siblings), the view itself is raised, too. */
export function RaisableView({ style, children }: Pick<ViewProps, 'style' | 'children'>) {
  const [isRaised, setIsRaised] = useState(false);
  useRaiseParentView(isRaised);
  return (
    <SetParentRaisedContext value={setIsRaised}>
      <View style={[style, isRaised && raisedStyle]}>{children}</View>
    </SetParentRaisedContext>
  );
}

/**
 * While a component is raised, also raises the `RaisableView` around it, which then raises its own parent in the same
 * way. The `zIndex` in `raisedStyle` is not enough, because it only applies among siblings.
 */
export function useRaiseParentView(isRaised: boolean) {
  const setParentRaised = useContext(SetParentRaisedContext);
  useEffect(() => {
    if (!isRaised) return;
    setParentRaised?.(true);
    return () => setParentRaised?.(false);
  }, [isRaised, setParentRaised]);
}

export const { raisedStyle } = StyleSheet.create({ raisedStyle: { zIndex: 99 } });
