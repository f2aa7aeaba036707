// Replaces components that only work in a real browser.
import axios from 'axios';
import { useEffect, useEffectEvent, useState } from 'react';
import { Text } from 'react-native';

import type { PdfViewProps } from '@/platform/pdf/types';

export const MapView = () => null;

/** Fetches the document like the real component, but renders a fixed text. */
export function PdfView({ source, onLoad, onError }: PdfViewProps) {
  const [isLoaded, setLoaded] = useState(false);
  const handleLoad = useEffectEvent(() => {
    setLoaded(true);
    onLoad?.();
  });
  const handleError = useEffectEvent((error: unknown) => onError?.(error));
  useEffect(() => {
    const isURL = typeof source === 'string' && source.startsWith('http');
    // A document in the app's bundle needs no request.
    const loading: Promise<unknown> = isURL ? axios.get(source, { timeout: 10_000 }) : Promise.resolve();
    loading.then(handleLoad, handleError);
  }, [source]);
  return isLoaded ? <Text>The pages</Text> : null;
}
