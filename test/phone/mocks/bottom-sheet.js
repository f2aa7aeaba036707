jest.mock('@gorhom/bottom-sheet', () => {
  const { createElement, useEffect, useState } = require('react');
  const { Keyboard, TextInput, View } = require('react-native');

  /** Like the real sheet, this one only moves up for its own text fields, and only when the keyboard opens. */
  function BottomSheetTextInput(props) {
    const [keyboardHeight, setKeyboardHeight] = useState(0);
    useEffect(() => {
      const subscription = Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) =>
        setKeyboardHeight(endCoordinates.height),
      );
      return () => subscription.remove();
    }, []);
    return createElement(View, { style: { paddingBottom: keyboardHeight } }, createElement(TextInput, props));
  }
  return { ...require('@gorhom/bottom-sheet/mock'), BottomSheetTextInput };
});
