/*
 * Shows one page of a PDF as a canvas, with invisible text for screen readers and buttons over its
 * links. An observer on the container tells when the page is near the visible area. That first
 * triggers `loadPage`, whose result stays in state, and then mounts `PageCanvas`, which draws
 * again whenever the width changes. Scrolling away unmounts the content but keeps the loaded page,
 * so coming back needs a new drawing but no new loading.
 */
import type { PDFDocumentProxy, PDFPageProxy } from 'pdfjs-dist';
import { type CSSProperties, type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';

import type { PdfViewProps } from '../types';

type Props = Pick<PdfViewProps, 'onPressLink' | 'onError'> & {
  pdf: PDFDocumentProxy;
  pageNumber: number;
  /** The ratio of width to height until the page has loaded. */
  initialRatio: number;
  width: number;
  scrollerRef: RefObject<HTMLElement | null>;
};

type PdfLink = { url: string; position: CSSProperties };
type LoadedPage = { page: PDFPageProxy; ratio: number; text: string; links: PdfLink[] };

/** Renders the page's content only near the visible area, but always takes the same space. */
export function PdfPage({ pdf, pageNumber, initialRatio, width, scrollerRef, onPressLink, onError }: Props) {
  const containerRef = useRef<HTMLDivElement>(null);
  const [isNearViewport, setIsNearViewport] = useState(false);
  const [loadedPage, setLoadedPage] = useState<LoadedPage>();
  // As an effect event, this calls the latest `onError` without being a dependency, so a new
  // function from the parent doesn't restart the loading.
  const handleError = useEffectEvent((error: unknown) => onError?.(error));

  useEffect(() => {
    // The margin counts a page as near from 200 pixels outside the scroller, so that loading
    // starts before the page scrolls into view.
    const options = { root: scrollerRef.current, rootMargin: '200px' };
    const observer = new IntersectionObserver((entries) => {
      // One callback can bring several changes in order of time, so only the last entry tells the
      // current state.
      setIsNearViewport(!!entries.at(-1)?.isIntersecting);
    }, options);
    if (containerRef.current) observer.observe(containerRef.current);
    return () => observer.disconnect();
  }, [scrollerRef]);

  useEffect(() => {
    if (!isNearViewport || loadedPage) return;
    let isCancelled = false;
    loadPage(pdf, pageNumber).then(
      (newPage) => {
        if (!isCancelled) setLoadedPage(newPage);
      },
      (error) => {
        if (!isCancelled) handleError(error);
      },
    );
    return () => {
      isCancelled = true;
    };
  }, [pdf, pageNumber, isNearViewport, loadedPage]);

  // The container stays mounted because the observer watches it and the scroll height depends on
  // it. Its height follows from the ratio: a width of 600 and a ratio of 0.75 give 800.
  return (
    <div ref={containerRef} style={{ ...pageStyle, aspectRatio: loadedPage?.ratio ?? initialRatio }}>
      {isNearViewport && loadedPage && (
        <>
          <PageCanvas page={loadedPage.page} width={width} />
          <p style={screenReaderTextStyle}>{loadedPage.text}</p>
          {onPressLink &&
            loadedPage.links.map(({ url, position }) => (
              <button
                key={`${url} ${position.top} ${position.left}`}
                type="button"
                aria-label={url}
                onClick={() => onPressLink(url)}
                style={{ ...linkStyle, ...position }}
              />
            ))}
        </>
      )}
    </div>
  );
}

/**
 * The debounce time in milliseconds for drawing a page again after a resize. Until then, the browser stretches the old
 * drawing.
 */
const redrawDelay = 150;

function PageCanvas({ page, width }: { page: PDFPageProxy; width: number }) {
  const canvasRef = useRef<HTMLCanvasElement>(null);
  // Starts as true on each mount, so a page that scrolls back into view is drawn without the
  // delay. A cancelled first drawing leaves it true, so the next attempt doesn't wait either.
  const isFirstDrawing = useRef(true);
  useEffect(() => {
    if (!width) return;
    const originalWidth = page.getViewport({ scale: 1 }).width;
    // Draws in device pixels to stay sharp. For a page with an original width of 600, shown at 900
    // on a screen with a `devicePixelRatio` of 2, the scale is 3 and the canvas 1800 pixels wide,
    // which the style shrinks back to 900.
    const viewport = page.getViewport({ scale: (width * devicePixelRatio) / originalWidth });
    const canvasSize = { width: Math.ceil(viewport.width), height: Math.ceil(viewport.height) };
    let renderTask: ReturnType<PDFPageProxy['render']> | undefined;
    const drawPage = async () => {
      // Draw on a new canvas, so that the old drawing stays visible until the new one is complete.
      const newCanvas = Object.assign(document.createElement('canvas'), canvasSize);
      renderTask = page.render({ canvas: newCanvas, viewport });
      await renderTask.promise;
      const canvas = canvasRef.current;
      if (canvas) {
        // Setting the size also clears the old drawing.
        Object.assign(canvas, canvasSize);
        canvas.getContext('2d')?.drawImage(newCanvas, 0, 0);
      }
      isFirstDrawing.current = false;
    };
    const delay = isFirstDrawing.current ? 0 : redrawDelay;
    // `drawPage` only rejects if the drawing is cancelled, because pdfjs-dist ignores damaged parts.
    const timer = setTimeout(() => drawPage().catch(() => {}), delay);
    // A resize can come while the timer waits or while the page renders, so this ends both.
    // Otherwise an outdated drawing could finish last and replace the newer one.
    return () => {
      clearTimeout(timer);
      renderTask?.cancel();
    };
  }, [page, width]);
  return <canvas ref={canvasRef} role="img" aria-label={`Page ${page.pageNumber}`} style={canvasStyle} />;
}

async function loadPage(pdf: PDFDocumentProxy, pageNumber: number): Promise<LoadedPage> {
  const page = await pdf.getPage(pageNumber);
  const [{ items }, annotations] = await Promise.all([page.getTextContent(), page.getAnnotations()]);
  const { width, height } = page.getViewport({ scale: 1 });
  const links = annotations
    .filter(({ subtype, url }) => subtype === 'Link' && url)
    .map(({ url, rect }) => ({ url, position: getPosition(page, rect) }));
  const texts = items.map((item) => {
    const isText = 'str' in item;
    if (!isText) return '';
    // The space keeps words apart at a line break: "blood" at the end of a line and "test" on the
    // next become "blood test".
    return item.hasEOL ? `${item.str} ` : item.str;
  });
  return { page, ratio: width / height, text: texts.join(''), links };
}

type PdfRectangle = [left: number, bottom: number, right: number, top: number];

/** Converts a rectangle in the PDF to percentages of the page. */
function getPosition(page: PDFPageProxy, [left, bottom, right, top]: PdfRectangle): CSSProperties {
  // PDF coordinates start at the bottom, those of the viewport at the top, so the corners can
  // swap. On an unrotated page of 600 by 800, the rectangle [60, 700, 180, 720] becomes the points
  // (60, 100) and (180, 80), which gives left 10%, top 10%, width 20% and height 2.5%. Percentages
  // stay right at every zoom.
  const viewport = page.getViewport({ scale: 1 });
  const [x1, y1] = viewport.convertToViewportPoint(left, bottom);
  const [x2, y2] = viewport.convertToViewportPoint(right, top);
  const toPercentage = (length: number, pageLength: number) => `${(100 * length) / pageLength}%`;
  return {
    left: toPercentage(Math.min(x1, x2), viewport.width),
    top: toPercentage(Math.min(y1, y2), viewport.height),
    width: toPercentage(Math.abs(x2 - x1), viewport.width),
    height: toPercentage(Math.abs(y2 - y1), viewport.height),
  };
}

const pageStyle: CSSProperties = { position: 'relative', marginBottom: 10, background: 'white' };
const canvasStyle: CSSProperties = { position: 'absolute', width: '100%', height: '100%', userSelect: 'none' };
const linkStyle: CSSProperties = { position: 'absolute', padding: 0, border: 0, background: 'none', cursor: 'pointer' };
/**
 * Hides the text from sight only. With `display: none`, screen readers would skip it too.
 */
const screenReaderTextStyle: CSSProperties = {
  position: 'absolute',
  width: 1,
  height: 1,
  margin: 0,
  overflow: 'hidden',
  opacity: 0,
};
