/** The input for a bottom sheet, which makes room for the keyboard. */
export { BottomSheetTextInput as SheetInput } from '@gorhom/bottom-sheet';
