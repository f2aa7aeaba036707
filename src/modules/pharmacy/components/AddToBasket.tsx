import {
  type ComponentRef,
  createContext,
  type ReactNode,
  type RefObject,
  useEffect,
  useEffectEvent,
  useMemo,
  useRef,
  useState,
} from 'react';
import { Animated, Easing, type LayoutRectangle, StyleSheet, useWindowDimensions, View } from 'react-native';

import { useNativeDriver } from '@/platform/motion';

import { ProductImage } from './ProductImage';

export type Measurable = ComponentRef<typeof View>;

type Flights = {
  /** Lets a product's picture fly from its place into the basket. */
  show: (imgURI: string, from: Measurable | null) => void;
  /** For the basket's icon. */
  destination?: RefObject<Measurable | null>;
};

type Flight = { imgURI: string; from?: LayoutRectangle; to?: LayoutRectangle };

export const AddToBasketContext = createContext<Flights>({ show() {} });

const rectangleOf = (view: Measurable | null) =>
  new Promise<LayoutRectangle | undefined>((resolve) =>
    view ? view.measureInWindow((x, y, width, height) => resolve({ x, y, width, height })) : resolve(undefined),
  );

/** Draws the pictures in flight over its children. */
export function AddToBasketContextProvider({ children }: { children: ReactNode }) {
  const layer = useRef<Measurable>(null);
  const destination = useRef<Measurable>(null);
  const [flights, setFlights] = useState<Flight[]>([]);

  const value = useMemo<Flights>(
    () => ({
      destination,
      async show(imgURI, start) {
        const [origin, ...places] = await Promise.all([layer.current, start, destination.current].map(rectangleOf));
        if (!origin) return;
        const [from, to] = places.map((at) =>
          at?.width ? { ...at, x: at.x - origin.x, y: at.y - origin.y } : undefined,
        );
        setFlights((all) => (all.some((one) => one.imgURI === imgURI) ? all : [...all, { imgURI, from, to }]));
      },
    }),
    [],
  );
  const end = (flight: Flight) => setFlights((all) => all.filter((one) => one !== flight));

  return (
    <AddToBasketContext value={value}>
      {children}
      <View ref={layer} collapsable={false} style={styles.layer}>
        {flights.map((flight) => (
          <AnimatedPopup key={flight.imgURI} {...flight} onEnd={() => end(flight)} />
        ))}
      </View>
    </AddToBasketContext>
  );
}

const nowhere = { x: 0, y: 0, width: 0, height: 0 };

/** It rises early and turns late, so that its path bends into the icon. */
function AnimatedPopup({ imgURI, from, to = nowhere, onEnd }: Flight & { onEnd: () => void }) {
  const screen = useWindowDimensions();
  const middle = { x: (screen.width - 120) / 2, y: (screen.height - 120) / 2 + 24, width: 60, height: 60 };
  const { x, y, width, height } = from ?? middle;
  const [[late, early]] = useState(() => [new Animated.Value(0), new Animated.Value(0)] as const);

  const end = useEffectEvent(onEnd);
  useEffect(() => {
    const way = { toValue: 1, duration: 1000, useNativeDriver };
    const motion = Animated.parallel([
      Animated.timing(late, { ...way, easing: Easing.in(Easing.ease) }),
      Animated.timing(early, { ...way, easing: Easing.out(Easing.ease) }),
    ]);
    motion.start(({ finished }) => finished && end());
    return () => motion.stop();
  }, [late, early]);

  const left = Animated.subtract(1, late);
  const transform = [
    { translateX: Animated.multiply(late, to.x + to.width / 2 - (x + width / 2)) },
    { translateY: Animated.multiply(early, to.y + to.height / 2 - (y + height / 2)) },
    { scale: left },
  ];
  return (
    <Animated.View style={{ position: 'absolute', left: x, top: y, width, height, opacity: left, transform }}>
      <ProductImage imageURI={imgURI} style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ layer: { ...StyleSheet.absoluteFill, zIndex: 100, pointerEvents: 'none' } });
