import { createContext, useContext, useEffect, useState } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

const RaiseSurroundingViewContext = createContext<((isRaised: boolean) => void) | undefined>(undefined);

/** A view that is drawn in front of its neighbours while a component inside it is raised. */
export function RaisableView({ style, children }: Pick<ViewProps, 'style' | 'children'>) {
  const [isRaised, setIsRaised] = useState(false);
  useRaiseSurroundingViews(isRaised);
  return (
    <RaiseSurroundingViewContext value={setIsRaised}>
      <View style={[style, isRaised && raisedStyle]}>{children}</View>
    </RaiseSurroundingViewContext>
  );
}

/**
 * Use this hook together with `raisedStyle`. A `zIndex` only applies among siblings, so each `RaisableView` around a
 * raised component needs that style too.
 */
export function useRaiseSurroundingViews(isRaised: boolean) {
  // Raises the next `RaisableView`, which then raises the one around itself in the same way.
  const raiseSurroundingView = useContext(RaiseSurroundingViewContext);
  useEffect(() => {
    if (!isRaised) return;
    raiseSurroundingView?.(true);
    return () => raiseSurroundingView?.(false);
  }, [isRaised, raiseSurroundingView]);
}

export const { raisedStyle } = StyleSheet.create({ raisedStyle: { zIndex: 99 } });
