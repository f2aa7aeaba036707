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

type AddToBasketAnimation = {
  /** Animates a product's image from `startView` to the basket icon. */
  show: (imgURI: string, startView: Measurable | null) => void;
  /** The basket icon, to which the images move. */
  animationTargetRef?: RefObject<Measurable | null>;
};

type Popup = { imgURI: string; start?: LayoutRectangle; end?: LayoutRectangle };

export const AddToBasketContext = createContext<AddToBasketAnimation>({ show() {} });

const measureView = (view: Measurable | null) =>
  new Promise<LayoutRectangle | undefined>((resolve) => {
    if (view) view.measureInWindow((x, y, width, height) => resolve({ x, y, width, height }));
    else resolve(undefined);
  });

/** Converts window coordinates to coordinates in the overlay. */
function getPositionInOverlay(
  overlayLayout: LayoutRectangle,
  viewLayout?: LayoutRectangle,
): LayoutRectangle | undefined {
  if (!viewLayout?.width) return undefined;
  return { ...viewLayout, x: viewLayout.x - overlayLayout.x, y: viewLayout.y - overlayLayout.y };
}

/** Shows the images of added products while they move to the basket icon. */
export function AddToBasketContextProvider({ children }: { children: ReactNode }) {
  const overlayRef = useRef<Measurable>(null);
  const animationTargetRef = useRef<Measurable>(null);
  const [popups, setPopups] = useState<Popup[]>([]);

  const animation = useMemo<AddToBasketAnimation>(
    () => ({
      animationTargetRef,
      async show(imgURI, startView) {
        const views = [overlayRef.current, startView, animationTargetRef.current];
        const [overlayLayout, startLayout, endLayout] = await Promise.all(views.map(measureView));
        if (!overlayLayout) return;
        const start = getPositionInOverlay(overlayLayout, startLayout);
        const end = getPositionInOverlay(overlayLayout, endLayout);
        setPopups((currentPopups) => {
          const isAlreadyShown = currentPopups.some((popup) => popup.imgURI === imgURI);
          return isAlreadyShown ? currentPopups : [...currentPopups, { imgURI, start, end }];
        });
      },
    }),
    [],
  );
  const removePopup = (removedPopup: Popup) =>
    setPopups((currentPopups) => currentPopups.filter((popup) => popup !== removedPopup));

  return (
    <AddToBasketContext value={animation}>
      {children}
      <View ref={overlayRef} collapsable={false} style={styles.overlay}>
        {popups.map((popup) => (
          <AnimatedPopup key={popup.imgURI} {...popup} onEnd={() => removePopup(popup)} />
        ))}
      </View>
    </AddToBasketContext>
  );
}

const defaultEndPosition = { x: 0, y: 0, width: 0, height: 0 };

const getCenter = ({ x, y, width, height }: LayoutRectangle) => ({ x: x + width / 2, y: y + height / 2 });

/** Moves the image to `end` in a curve, while it shrinks and fades out. */
function AnimatedPopup({ imgURI, start, end = defaultEndPosition, onEnd }: Popup & { onEnd: () => void }) {
  const windowSize = useWindowDimensions();
  const defaultStartPosition = {
    x: (windowSize.width - 120) / 2,
    y: (windowSize.height - 120) / 2 + 24,
    width: 60,
    height: 60,
  };
  const startPosition = start ?? defaultStartPosition;
  const [{ horizontalProgress, verticalProgress }] = useState(() => ({
    horizontalProgress: new Animated.Value(0),
    verticalProgress: new Animated.Value(0),
  }));

  const handleEnd = useEffectEvent(onEnd);
  useEffect(() => {
    const timingConfig = { toValue: 1, duration: 1000, useNativeDriver };
    const animation = Animated.parallel([
      Animated.timing(horizontalProgress, { ...timingConfig, easing: Easing.in(Easing.ease) }),
      Animated.timing(verticalProgress, { ...timingConfig, easing: Easing.out(Easing.ease) }),
    ]);
    animation.start(({ finished }) => {
      if (finished) handleEnd();
    });
    return () => animation.stop();
  }, [horizontalProgress, verticalProgress]);

  const startCenter = getCenter(startPosition);
  const endCenter = getCenter(end);
  const remainingProgress = Animated.subtract(1, horizontalProgress);
  const transform = [
    { translateX: Animated.multiply(horizontalProgress, endCenter.x - startCenter.x) },
    { translateY: Animated.multiply(verticalProgress, endCenter.y - startCenter.y) },
    { scale: remainingProgress },
  ];
  const { x: left, y: top, width, height } = startPosition;
  return (
    <Animated.View style={{ position: 'absolute', left, top, width, height, opacity: remainingProgress, transform }}>
      <ProductImage imageURI={imgURI} style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({ overlay: { ...StyleSheet.absoluteFill, zIndex: 100, pointerEvents: 'none' } });
