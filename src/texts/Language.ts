import type { ReactNode } from 'react';

import { english } from './english';
import { isStatic, type RichText, renderPlainText, renderRichText } from './rich';
import type { TextArgs } from './TextArgs';
import { findText } from './TextTable';

type Table = ReturnType<(typeof english)[number]>;
// `extends unknown` applies the type to each table in the union `Table` separately.
type TextIDOf<SomeTable> = SomeTable extends unknown ? keyof SomeTable : never;
type PlainTextIDOf<SomeTable> = SomeTable extends unknown
  ? { [ID in keyof SomeTable]: SomeTable[ID] extends string ? ID : never }[keyof SomeTable]
  : never;

export type TextID = TextIDOf<Table>;
export type PlainTextID = PlainTextIDOf<Table>;

/** `Language.get` returns a rich text without styles and links if its id has this suffix. */
const stringOnlySuffix = '__stringOnly';
type StringOnlyID = `${TextID}${typeof stringOnlySuffix}`;
type PlainValues = readonly (string | number | null | undefined)[];

function get(id: PlainTextID, args?: TextArgs): string;
function get(id: StringOnlyID, args?: TextArgs & { strings?: PlainValues; numbers?: PlainValues }): string;
function get(id: TextID | StringOnlyID, args?: TextArgs): ReactNode;
function get(id: string, args?: TextArgs): ReactNode {
  const [textID = ''] = id.split(stringOnlySuffix);
  const text = findText(english, textID);
  const isRichText = typeof text === 'object';
  if (id.includes(stringOnlySuffix)) return isRichText ? renderPlainText(text, args) : undefined;
  return isRichText ? renderText(text, args) : text;
}

/** Caches rendered texts that are the same for all callers. */
const renderedTexts = new WeakMap<RichText, ReactNode>();

function renderText(text: RichText, args?: TextArgs): ReactNode {
  if (!isStatic(text)) return renderRichText(text, args);
  if (!renderedTexts.has(text)) renderedTexts.set(text, renderRichText(text));
  return renderedTexts.get(text);
}

/** `Language.get(id)` returns one of the app's English texts. `LangText` shows translations. */
export const Language = { get };
