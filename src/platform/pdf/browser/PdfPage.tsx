import type { PDFDocumentProxy, PDFPageProxy } from 'pdfjs-dist';
import { type CSSProperties, type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';

import type { PdfViewProps } from '../types';

type Props = Pick<PdfViewProps, 'onPressLink' | 'onError'> & {
  pdf: PDFDocumentProxy;
  number: number;
  /** Of the first page, which holds the place until this one is read. */
  ratio: number;
  width: number;
  scroller: RefObject<HTMLElement | null>;
};

type Read = { page: PDFPageProxy; ratio: number; words: string; links: { url: string; place: CSSProperties }[] };

/** Keeps its place always, and is drawn only while it is in sight or nearly so. */
export function PdfPage({ pdf, number, ratio, width, scroller, onPressLink, onError }: Props) {
  const place = useRef<HTMLDivElement>(null);
  const [isNear, setIsNear] = useState(false);
  const [read, setRead] = useState<Read>();
  const failed = useEffectEvent((failure: unknown) => onError?.(failure));

  useEffect(() => {
    const watcher = new IntersectionObserver((changes) => setIsNear(!!changes.at(-1)?.isIntersecting), {
      root: scroller.current,
      rootMargin: '200px',
    });
    if (place.current) watcher.observe(place.current);
    return () => watcher.disconnect();
  }, [scroller]);

  useEffect(() => {
    if (!isNear || read) return;
    let isWanted = true;
    readPage(pdf, number).then(
      (found) => isWanted && setRead(found),
      (failure) => isWanted && failed(failure),
    );
    return () => {
      isWanted = false;
    };
  }, [pdf, number, isNear, read]);

  return (
    <div ref={place} style={{ ...sheet, aspectRatio: read?.ratio ?? ratio }}>
      {isNear && read && (
        <>
          <Drawing page={read.page} width={width} />
          <p style={unseen}>{read.words}</p>
          {onPressLink &&
            read.links.map(({ url, place: box }) => (
              <button
                key={`${url} ${box.top} ${box.left}`}
                type="button"
                aria-label={url}
                onClick={() => onPressLink(url)}
                style={{ ...link, ...box }}
              />
            ))}
        </>
      )}
    </div>
  );
}

/** In milliseconds. While the zoom changes, the old drawing is stretched. */
const zoomPause = 150;

function Drawing({ page, width }: { page: PDFPageProxy; width: number }) {
  const shown = useRef<HTMLCanvasElement>(null);
  const isFirst = useRef(true);
  useEffect(() => {
    if (!width) return;
    const viewport = page.getViewport({ scale: (width * devicePixelRatio) / page.getViewport({ scale: 1 }).width });
    const size = { width: Math.ceil(viewport.width), height: Math.ceil(viewport.height) };
    let task: ReturnType<PDFPageProxy['render']> | undefined;
    const draw = async () => {
      const canvas = Object.assign(document.createElement('canvas'), size);
      task = page.render({ canvas, viewport });
      await task.promise;
      if (shown.current) Object.assign(shown.current, size).getContext('2d')?.drawImage(canvas, 0, 0);
      isFirst.current = false;
    };
    // Fails when it is called off; what is damaged within a page is left out of it.
    const timer = setTimeout(() => draw().catch(() => {}), isFirst.current ? 0 : zoomPause);
    return () => {
      clearTimeout(timer);
      task?.cancel();
    };
  }, [page, width]);
  return <canvas ref={shown} role="img" aria-label={`Page ${page.pageNumber}`} style={whole} />;
}

async function readPage(pdf: PDFDocumentProxy, number: number): Promise<Read> {
  const page = await pdf.getPage(number);
  const [{ items }, notes] = await Promise.all([page.getTextContent(), page.getAnnotations()]);
  const view = page.getViewport({ scale: 1 });
  const links = notes
    .filter(({ subtype, url }) => subtype === 'Link' && url)
    .map(({ url, rect }) => {
      const [x1, y1] = view.convertToViewportPoint(rect[0], rect[1]);
      const [x2, y2] = view.convertToViewportPoint(rect[2], rect[3]);
      const across = (points: number) => `${(100 * points) / view.width}%`;
      const down = (points: number) => `${(100 * points) / view.height}%`;
      const size = { width: across(Math.abs(x2 - x1)), height: down(Math.abs(y2 - y1)) };
      return { url, place: { left: across(Math.min(x1, x2)), top: down(Math.min(y1, y2)), ...size } };
    });
  const words = items.map((item) => ('str' in item ? item.str + (item.hasEOL ? ' ' : '') : '')).join('');
  return { page, ratio: view.width / view.height, words, links };
}

const sheet: CSSProperties = { position: 'relative', marginBottom: 10, background: 'white' };
const whole: CSSProperties = { position: 'absolute', width: '100%', height: '100%', userSelect: 'none' };
const link: CSSProperties = { position: 'absolute', padding: 0, border: 0, background: 'none', cursor: 'pointer' };
/** For a screen reader. */
const unseen: CSSProperties = { position: 'absolute', width: 1, height: 1, margin: 0, overflow: 'hidden', opacity: 0 };
