import { createElement, Fragment, type ReactElement, type ReactNode } from 'react';

import { classNames, type XClass } from '@/components/classStyles';
import { Text } from '@/components/text/StyledText';
import type { TextClass } from '@/components/text/textClasses';

import type { TextArgs } from './TextArgs';

type LinkName = `$${number}`;
type Value = (args: TextArgs) => ReactNode;
type Run = { xClass: string[]; pieces: Piece[]; link?: { name: LinkName; gives?: string } };
type Piece = string | Value | Run;

/** Words with looks, links and the caller's values in them. A line break is written "\n". */
export type RichText = Run & {
  numberOfLines?: number;
  /** The words without looks, where they differ. */
  plain?: string;
};

export const rich = (xClass: XClass<TextClass>, ...pieces: Piece[]): RichText => ({
  xClass: classNames(xClass),
  pieces,
});

/** Some words that add classes to those around them. */
export const span = (xClass: XClass<TextClass>, ...pieces: Piece[]): Run => rich(xClass, ...pieces);
export const bold = (...pieces: Piece[]): Run => span('bold', ...pieces);

/** Words that call the caller's function of that name when pressed, with the value that they give, if any. */
export const link = (name: LinkName, words: Piece, gives?: string): Run => ({
  xClass: ['Hyperlink2', 'dodgerBlue'],
  pieces: [words],
  link: { name, gives },
});

/** The caller's text at this place of its list. */
export function str(index: number): Value {
  return ({ strings }) => strings?.[index];
}

export function num(index: number): Value {
  return ({ numbers }) => numbers?.[index];
}

/** Whether it is the same for every caller. */
export const isFixed = (piece: Piece): boolean =>
  typeof piece === 'string' || (typeof piece === 'object' && !piece.link && piece.pieces.every(isFixed));

export function styled({ xClass, pieces, link: pressed, numberOfLines }: RichText, args: TextArgs = {}): ReactElement {
  const press = pressed && args.functions?.[pressed.name];
  // A text inside another one starts from the default look, so it repeats the classes around it.
  const inner = (piece: Piece) => {
    if (typeof piece === 'string') return piece;
    if (typeof piece === 'function') return piece(args);
    return styled({ ...piece, xClass: [...xClass, ...piece.xClass] }, args);
  };
  const onPress = press && (pressed.gives ? () => press(pressed.gives) : press);
  const look = { xClass, numberOfLines, ...(onPress && ({ role: 'link', onPress } as const)) };
  return createElement(Text, look, ...pieces.map(inner));
}

const plainPieces = (pieces: Piece[], args: TextArgs): ReactNode[] =>
  pieces.flatMap((piece) => {
    if (typeof piece === 'string') return piece;
    if (typeof piece === 'function') return piece(args) ?? [];
    return plainPieces(piece.pieces, args);
  });

/** The same words without looks and links: one string, unless the caller passes more than words. */
export function unstyled({ pieces, plain }: RichText, args: TextArgs = {}): ReactNode {
  if (plain !== undefined) return plain;
  const parts = plainPieces(pieces, args);
  const isWords = parts.every((part) => typeof part === 'string' || typeof part === 'number');
  return isWords ? parts.join('') : createElement(Fragment, null, ...parts);
}
