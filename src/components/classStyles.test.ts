import { componentStyle, flattenClassStyles, multipleStyleExtractor, type XClass } from './classStyles';
import { type TextClass, textClasses } from './text/textClasses';
import { TypeFaces } from './theme/typeFaces';

const plain = { fontSize: 16, color: '#212121' };
const face = { fontFamily: TypeFaces.DDIN };

describe('text classes', () => {
  it.each<[XClass<TextClass>, object]>([
    [undefined, plain],
    ['Title1', { ...face, fontWeight: '700', fontSize: 20, color: '#212121' }],
    [['Body3', 'gray400'], { ...face, fontSize: 14, color: '#7B8185' }],
    [['gray400', 'Body3'], { ...face, fontSize: 14, color: '#212121' }],
    ['N/A', plain],
    ['constructor', plain],
    [['', 'bold', null, undefined], { ...plain, fontWeight: '700' }],
  ])('%j give %j', (xClass, style) => expect(componentStyle({ Styles: textClasses, xClass })).toEqual(style));

  it('lie under the caller’s own style', () => {
    const style = [{ color: 'red', fontSize: 10 }, { color: '#736FDC' }];
    expect(componentStyle({ Styles: textClasses, xClass: 'bold', style })).toEqual({
      color: '#736FDC',
      fontSize: 10,
      fontWeight: '700',
    });
  });
});

it('a style that sets a property to no value takes it back', () => {
  const Styles = { a_defaultStyle: { minWidth: 150, flex: 1 }, a_narrow: { minWidth: undefined } };
  expect(componentStyle({ Styles, prefix: 'a_', xClass: 'narrow' })).toEqual({ flex: 1 });
  expect(componentStyle({ Styles, prefix: 'a_', xClass: 'narrow', includeDefaultStyle: false })).toEqual({});
});

it('composite classes give the style names of each kind', () => {
  const classes = { blue: { button: ['btn', 'primary'], text: 'white' }, bold: { text: ['bold'] } };
  expect(multipleStyleExtractor(classes, ['blue', 'unknown', 'bold'], ['button', 'text', 'panel'])).toEqual([
    ['btn', 'primary'],
    ['white', 'bold'],
    [],
  ]);
});

it('styles by class and part become one flat table', () => {
  const classes = { defaultStyle: { title: { flex: 1 }, note: { flex: 2 } }, Header: { title: { flex: 3 } } };
  expect(flattenClassStyles({ title: 'title', note: '__note' }, classes, 'defaultStyle')).toEqual({
    defaultStyletitle: { flex: 1 },
    defaultStyle__note: { flex: 2 },
    Headertitle: { flex: 3 },
    Header__note: { flex: 2 },
  });
});
