import { useLazyModule } from '../useLazyModule';
import type { PdfViewProps } from './types';

const loadPdfPages = async () => (await import('./browser/PdfPages')).PdfPages;

/** Shows the pages of a PDF and fills its parent. */
export function PdfView(props: PdfViewProps) {
  const PdfPages = useLazyModule(loadPdfPages, props.onError);
  return PdfPages ? <PdfPages {...props} /> : null;
}
