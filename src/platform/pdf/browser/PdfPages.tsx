import { Asset } from 'expo-asset';
import { GlobalWorkerOptions, getDocument, type PDFDocumentProxy } from 'pdfjs-dist';
import { type CSSProperties, useEffect, useEffectEvent, useRef, useState } from 'react';

import type { PdfViewProps } from '../types';
import { PdfPage } from './PdfPage';
import { useZoom } from './useZoom';

/** The build copies them there from the package. */
const helpers = `${location.origin}/pdfjs/`;
GlobalWorkerOptions.workerSrc = `${helpers}pdf.worker.min.mjs`;

export function PdfPages({ source, password, minScale = 1, margins, onLoad, onError, onPressLink }: PdfViewProps) {
  const scroller = useRef<HTMLElement>(null);
  const { width, scale } = useZoom(scroller, minScale);
  const [opened, setOpened] = useState<{ pdf: PDFDocumentProxy; ratio: number }>();
  const url = Asset.fromModule(source).uri;
  const loaded = useEffectEvent(() => onLoad?.());
  const failed = useEffectEvent((failure: unknown) => onError?.(failure));

  useEffect(() => {
    let isWanted = true;
    const task = getDocument({
      url,
      password,
      // In one piece: a signed address may have run out by the time a later page is wanted.
      disableRange: true,
      standardFontDataUrl: `${helpers}standard_fonts/`,
      wasmUrl: `${helpers}wasm/`,
    });
    task.promise
      .then(async (pdf) => {
        const first = (await pdf.getPage(1)).getViewport({ scale: 1 });
        if (!isWanted) return;
        setOpened({ pdf, ratio: first.width / first.height });
        loaded();
      })
      .catch((failure) => isWanted && failed(failure));
    return () => {
      isWanted = false;
      setOpened(undefined);
      void task.destroy();
    };
  }, [url, password]);

  const numbers = Array.from({ length: opened?.pdf.numPages ?? 0 }, (_, index) => index + 1);
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls it
    <section ref={scroller} aria-label="Document" tabIndex={0} style={scrolling}>
      <div style={{ width: width * scale, margin: '0 auto', paddingTop: margins?.top, paddingBottom: margins?.bottom }}>
        {opened &&
          numbers.map((number) => (
            <PdfPage key={number} {...opened} {...{ number, scroller, onPressLink, onError }} width={width * scale} />
          ))}
      </div>
    </section>
  );
}

const scrolling: CSSProperties = { position: 'absolute', inset: 0, overflow: 'auto', touchAction: 'pan-x pan-y' };
