jest.mock('@gorhom/bottom-sheet', () => {
  const { createElement, useEffect, useState } = require('react');
  const { Keyboard, TextInput, View } = require('react-native');

  /** A sheet rises above the keyboard for its own kind of field alone, and as that opens. */
  function BottomSheetTextInput(props) {
    const [paddingBottom, rise] = useState(0);
    useEffect(() => {
      const opening = Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) => rise(endCoordinates.height));
      return () => opening.remove();
    }, []);
    return createElement(View, { style: { paddingBottom } }, createElement(TextInput, props));
  }
  return { ...require('@gorhom/bottom-sheet/mock'), BottomSheetTextInput };
});
