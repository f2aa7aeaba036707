import { useLazyModule } from '../useLazyModule';
import type { PdfViewProps } from './types';

const loadPages = async () => (await import('./browser/PdfPages')).PdfPages;

/** The pages of a PDF, filling their parent. */
export function PdfView(props: PdfViewProps) {
  const Pages = useLazyModule(loadPages, props.onError);
  return Pages ? <Pages {...props} /> : null;
}
