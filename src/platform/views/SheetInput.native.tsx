/** The text input for bottom sheets. The sheet moves up to make room for the keyboard. */
export { BottomSheetTextInput as SheetInput } from '@gorhom/bottom-sheet';
