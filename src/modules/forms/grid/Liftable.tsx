import { createContext, useContext, useEffect, useState } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';

const LiftContext = createContext<((isLifted: boolean) => void) | undefined>(undefined);

/** A view only rises over its own siblings, so every row and cell around a lifted field rises with it. */
export function Liftable({ style, children }: Pick<ViewProps, 'style' | 'children'>) {
  const [isLifted, setIsLifted] = useState(false);
  const lifted = useLift(isLifted);
  return (
    <LiftContext value={setIsLifted}>
      <View style={[style, lifted]}>{children}</View>
    </LiftContext>
  );
}

/** Lifts what lies around the caller, and gives the style that lifts the caller itself. */
export function useLift(isLifted = false) {
  const liftOuter = useContext(LiftContext);
  useEffect(() => {
    if (!isLifted) return;
    liftOuter?.(true);
    return () => liftOuter?.(false);
  }, [isLifted, liftOuter]);
  return isLifted && styles.lifted;
}

const styles = StyleSheet.create({ lifted: { zIndex: 99 } });
