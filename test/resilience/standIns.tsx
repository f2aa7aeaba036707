// What only a real browser can draw.
import axios from 'axios';
import { useEffect, useEffectEvent, useState } from 'react';
import { Text } from 'react-native';

import type { PdfViewProps } from '@/platform/pdf/types';

export const MapView = () => null;

/** Fetches its document as the real one does. */
export function PdfView({ source, onLoad, onError }: PdfViewProps) {
  const [isLoaded, setLoaded] = useState(false);
  const show = useEffectEvent(() => {
    setLoaded(true);
    onLoad?.();
  });
  const fail = useEffectEvent((failure: unknown) => onError?.(failure));
  useEffect(() => {
    const document = typeof source === 'string' && source.startsWith('http') && axios.get(source, { timeout: 10_000 });
    Promise.resolve(document).then(show, fail);
  }, [source]);
  return isLoaded ? <Text>The pages</Text> : null;
}
