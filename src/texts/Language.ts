import type { ReactNode } from 'react';

import { english } from './english';
import { isFixed, type RichText, styled, unstyled } from './rich';
import type { TextArgs } from './TextArgs';
import { findText } from './TextTable';

type Table = ReturnType<(typeof english)[number]>;
type IDsOf<Texts> = Texts extends unknown ? keyof Texts : never;
type PlainIDsOf<Texts> = Texts extends unknown
  ? { [ID in keyof Texts]: Texts[ID] extends string ? ID : never }[keyof Texts]
  : never;
export type TextID = IDsOf<Table>;
/** The ids of the texts that are words alone. */
export type PlainTextID = PlainIDsOf<Table>;
/** Ends the id of a rich text to get its words alone, for use inside another text. */
type WordsID = `${TextID}__stringOnly`;
type Words = readonly (string | number | null | undefined)[];

const drawn = new WeakMap<RichText, ReactNode>();

function get(id: PlainTextID, args?: TextArgs): string;
function get(id: WordsID, args?: TextArgs & { strings?: Words; numbers?: Words }): string;
function get(id: TextID | WordsID, args?: TextArgs): ReactNode;
function get(id: string, args?: TextArgs): ReactNode {
  const [name = '', ...ending] = id.split('__stringOnly');
  const text = findText(english, name);
  if (ending.length) return typeof text === 'object' ? unstyled(text, args) : undefined;
  return typeof text === 'object' ? draw(text, args) : text;
}

function draw(text: RichText, args?: TextArgs) {
  if (!isFixed(text)) return styled(text, args);
  if (!drawn.has(text)) drawn.set(text, styled(text));
  return drawn.get(text);
}

/** The words of the app, by text id. */
export const Language = { get };
