/*
 * Checks how class names become styles: `componentStyle` with the real text classes, and prefixes,
 * parts and flattening with small tables made for the test.
 */
import { componentStyle, flattenClassStyles, multipleStyleExtractor, type XClass } from './classStyles';
import { type TextClass, textClasses } from './text/textClasses';
import { TypeFaces } from './theme/typeFaces';

/**
 * Must equal the default class in `textClasses`.
 */
const defaultStyle = { fontSize: 16, color: '#212121' };
const fontStyle = { fontFamily: TypeFaces.DDIN };

describe('text classes', () => {
  // `Body3` sets a colour too, so `gray400` only takes effect after it. `constructor` must count
  // as unknown although plain objects inherit a property of that name.
  it.each<[XClass<TextClass>, object]>([
    [undefined, defaultStyle],
    ['Title1', { ...fontStyle, fontWeight: '700', fontSize: 20, color: '#212121' }],
    [['Body3', 'gray400'], { ...fontStyle, fontSize: 14, color: '#7B8185' }],
    [['gray400', 'Body3'], { ...fontStyle, fontSize: 14, color: '#212121' }],
    ['N/A', defaultStyle],
    ['constructor', defaultStyle],
    [['', 'bold', null, undefined], { ...defaultStyle, fontWeight: '700' }],
  ])('%j result in the style %j', (xClass, expectedStyle) => {
    expect(componentStyle({ Styles: textClasses, xClass })).toEqual(expectedStyle);
  });

  it('are overridden by the caller’s style', () => {
    // The list is flattened from left to right: the second colour replaces `red`, while the size
    // 10 remains.
    const style = [{ color: 'red', fontSize: 10 }, { color: '#736FDC' }];
    expect(componentStyle({ Styles: textClasses, xClass: 'bold', style })).toEqual({
      color: '#736FDC',
      fontSize: 10,
      fontWeight: '700',
    });
  });
});

it('removes a property that a later class sets to undefined', () => {
  // The prefix applies to the default class as well, hence `a_defaultStyle`.
  const Styles = { a_defaultStyle: { minWidth: 150, flex: 1 }, a_narrow: { minWidth: undefined } };
  expect(componentStyle({ Styles, prefix: 'a_', xClass: 'narrow' })).toEqual({ flex: 1 });
  expect(componentStyle({ Styles, prefix: 'a_', xClass: 'narrow', includeDefaultStyle: false })).toEqual({});
});

it('returns the style names of each part of a component', () => {
  // A part may be a string or a list: `'white'` and `['bold']` join to `['white', 'bold']`. No
  // class has a `panel`, so its list is empty.
  const classes = { blue: { button: ['btn', 'primary'], text: 'white' }, bold: { text: ['bold'] } };
  expect(multipleStyleExtractor(classes, ['blue', 'unknown', 'bold'], ['button', 'text', 'panel'])).toEqual([
    ['btn', 'primary'],
    ['white', 'bold'],
    [],
  ]);
});

it('flattens styles by class and part into one table', () => {
  // `Header` has no `note` and therefore takes `{ flex: 2 }` from the default class.
  const classes = { defaultStyle: { title: { flex: 1 }, note: { flex: 2 } }, Header: { title: { flex: 3 } } };
  expect(flattenClassStyles({ title: 'title', note: '__note' }, classes, 'defaultStyle')).toEqual({
    defaultStyletitle: { flex: 1 },
    defaultStyle__note: { flex: 2 },
    Headertitle: { flex: 3 },
    Header__note: { flex: 2 },
  });
});
