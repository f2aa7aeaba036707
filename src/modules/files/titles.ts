import { getFileKind, PageTypes } from './kinds';
import type { ReceivedFile } from './schemas';

/** What the kinds of files are called. */
export const TitleHeaders: Record<string, string> = Object.fromEntries(
  Object.keys(PageTypes).flatMap((type) => {
    const { title } = getFileKind(type);
    return title ? [[type, title]] : [];
  }),
);

/** What a file is called: its form's own name, or the one that stands first in a message of four parts. */
export function getTitleHeader({ pagetype, customform, msg }: ReceivedFile): string {
  const kind = getFileKind(pagetype).title ?? 'File';
  if (pagetype === PageTypes.__labresults) return kind;
  if (pagetype === PageTypes.customform && customform) return customform.trim();
  const parts = msg?.split(' - ') ?? [];
  return ((parts.length >= 4 && parts[0]) || kind).trim();
}

export const getTitle = (header: string, doctorName = ''): string => `${header} from ${doctorName}`;
