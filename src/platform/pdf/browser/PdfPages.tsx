/*
 * Loads a PDF with pdfjs-dist and lists its pages in a scrolling section. The effect loads the
 * document and measures its first page, whose ratio reserves space for pages that haven't loaded
 * yet. Zooming only changes the width that `PdfPage` gets, so it never loads the document again,
 * while a new URL or password does.
 */
import { Asset } from 'expo-asset';
import { GlobalWorkerOptions, getDocument, type PDFDocumentProxy } from 'pdfjs-dist';
import { type CSSProperties, useEffect, useEffectEvent, useRef, useState } from 'react';

import type { PdfViewProps } from '../types';
import { PdfPage } from './PdfPage';
import { useZoom } from './useZoom';

/** The build copies files of the package `pdfjs-dist` to this URL. */
const pdfjsURL = `${location.origin}/pdfjs/`;
GlobalWorkerOptions.workerSrc = `${pdfjsURL}pdf.worker.min.mjs`;

type LoadedPdf = { pdf: PDFDocumentProxy; firstPageRatio: number };

export function PdfPages({ source, password, minScale = 1, margins, onLoad, onError, onPressLink }: PdfViewProps) {
  const scrollerRef = useRef<HTMLElement>(null);
  const { scrollerWidth, scale } = useZoom(scrollerRef, minScale);
  const [loadedPdf, setLoadedPdf] = useState<LoadedPdf>();
  const url = Asset.fromModule(source).uri;
  const handleLoad = useEffectEvent(() => onLoad?.());
  const handleError = useEffectEvent((error: unknown) => onError?.(error));

  useEffect(() => {
    let isCancelled = false;
    const loadingTask = getDocument({
      url,
      password,
      // Load the whole file at once, because a signed URL may expire before the user scrolls to a later page.
      disableRange: true,
      standardFontDataUrl: `${pdfjsURL}standard_fonts/`,
      wasmUrl: `${pdfjsURL}wasm/`,
    });
    loadingTask.promise
      .then(async (pdf) => {
        // A failure to read the first page also ends in `handleError`, so `onLoad` isn't called
        // for such a document.
        const firstPage = await pdf.getPage(1);
        const { width, height } = firstPage.getViewport({ scale: 1 });
        if (isCancelled) return;
        setLoadedPdf({ pdf, firstPageRatio: width / height });
        handleLoad();
      })
      .catch((error) => {
        if (!isCancelled) handleError(error);
      });
    // The flag must be set first, because destroying the task can reject its promise, which would
    // otherwise be reported as an error. Clearing the state unmounts the pages, which keep their
    // loaded content and would show the old document.
    return () => {
      isCancelled = true;
      setLoadedPdf(undefined);
      void loadingTask.destroy();
    };
  }, [url, password]);

  const pageWidth = scrollerWidth * scale;
  // Page numbers in pdfjs-dist start at 1.
  const pageNumbers = Array.from({ length: loadedPdf?.pdf.numPages ?? 0 }, (_, index) => index + 1);
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard scrolls it
    <section ref={scrollerRef} aria-label="Document" tabIndex={0} style={scrollerStyle}>
      <div style={{ width: pageWidth, margin: '0 auto', paddingTop: margins?.top, paddingBottom: margins?.bottom }}>
        {loadedPdf &&
          pageNumbers.map((pageNumber) => (
            <PdfPage
              key={pageNumber}
              pdf={loadedPdf.pdf}
              pageNumber={pageNumber}
              initialRatio={loadedPdf.firstPageRatio}
              width={pageWidth}
              scrollerRef={scrollerRef}
              onPressLink={onPressLink}
              onError={onError}
            />
          ))}
      </div>
    </section>
  );
}

/**
 * This `touchAction` leaves scrolling to the browser but turns off its own pinch zoom.
 */
const scrollerStyle: CSSProperties = { position: 'absolute', inset: 0, overflow: 'auto', touchAction: 'pan-x pan-y' };
