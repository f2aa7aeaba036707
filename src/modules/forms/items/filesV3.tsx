import { useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';

import { Headings } from '@/components/text/Headings';
import type { MediaPayload } from '@/modules/selectors/types';

import { ErrorText, labelSpacing } from '../engine/FieldLabel';
import { resolveSetting } from '../fields/itemTexts';
import { AttachedFiles } from '../files/AttachedFiles';
import {
  addSelectedFile,
  type FileSelector,
  getAttachedFiles,
  removeFile,
  useFileSelector,
} from '../files/attachments';
import type { FormItems, ItemBase, ItemFunction, ItemProps, ItemType, Resolvable } from '../types';

export type FilesItem = ItemBase<readonly MediaPayload[]> &
  FileSelector & {
    type: 'filesV3';
    multiple?: boolean;
    /** Each attached file has this title. */
    titleOnItem?: Resolvable<string>;
    placeholder?: Resolvable<string>;
    /** If this function returns false or nothing, the patient can't select a file. `reject` shows an error message. */
    precondition?: (formData: FormItems, reject: (errorMessage: string) => void) => unknown;
    /** Replaces the default action, which opens the screen for selecting a file. */
    onPress?: ItemFunction<[props: ItemProps, add: (index?: number) => void, remove: (index: number) => void], void>;
  };

function FileCardFormV3(props: ItemProps<FilesItem>) {
  const { item, setValue: createSetter, targetData, isNotOptional } = props;
  const { key: routeKey, name: routeName } = useRoute();
  const openFileSelector = useFileSelector(item);
  const files = getAttachedFiles(item.value);
  const setItem = createSetter(targetData, item.id);

  const initializeValue = useEffectEvent(() => {
    const isList = Array.isArray(item.value);
    const isEmptyAndOptional = !item.value && !isNotOptional;
    if (isList || isEmptyAndOptional) return;
    // Replace a missing or invalid value with an empty list. Writing the list also validates the item.
    setItem([]);
  });
  useEffect(() => initializeValue(), []);

  const reject = (validatorErrorMessage: string) => {
    // A validation would remove the error message immediately.
    const skipValidation = true;
    setItem(files, { valid: false, validatorErrorMessage }, skipValidation);
  };
  const remove = (index: number) => setItem(removeFile(files, index));
  /** Lets the patient select a file. The file replaces the one at `replacedIndex`, or is added to the list. */
  const add = (replacedIndex?: number) => {
    if (item.precondition && !item.precondition(props.getFormData(), reject)) return;
    openFileSelector({
      prevState: { key: routeKey, name: routeName },
      __sourceRequest: props.sourceRequest(),
      extraScreenParams: { targetData, fieldName: item.id, individualItemIndex: replacedIndex },
      token: props.tokenObject?.token,
      initialValue: replacedIndex === undefined ? undefined : files[replacedIndex],
    });
  };
  const handlePress = (index?: number) => {
    if (item.onPress) item.onPress(props, add, remove);
    else add(index);
  };

  const heading = resolveSetting(item.title, props);
  const subheading = resolveSetting(item.subtitle, props);
  const hasHeadings = Boolean(heading || subheading);
  return (
    <>
      {hasHeadings && <Headings heading={heading} subheading={subheading} containerStyle={styles.headings} />}
      {!!item.validatorErrorMessage && <ErrorText style={labelSpacing}>{item.validatorErrorMessage}</ErrorText>}
      <AttachedFiles
        files={files}
        multiple={item.multiple}
        titleOnItem={resolveSetting(item.titleOnItem, props)}
        placeholder={resolveSetting(item.placeholder, props)}
        valid={item.valid}
        optional={!isNotOptional}
        disabled={item.disabled}
        errorAriaProps={props.errorAriaProps}
        onPressFile={handlePress}
        onPressAdd={handlePress}
        onRemove={remove}
      />
    </>
  );
}

const styles = StyleSheet.create({ headings: { marginBottom: 10 } });

export const filesV3: Required<Omit<ItemType<FilesItem>, 'Preview'>> = {
  Field: FileCardFormV3,
  validator: ({ value }) => {
    const hasFiles = getAttachedFiles(value).length > 0;
    return hasFiles ? { valid: true, validatorErrorMessage: '' } : { valid: false };
  },
  screenParamsHandler(setItem, result, { value, multiple }) {
    const newFiles = addSelectedFile(getAttachedFiles(value), result, multiple);
    if (!newFiles) return false;
    setItem(newFiles);
    return true;
  },
};

// For items of the type "custom" that have `FileCardFormV3` as their `component`. The form calls these two functions of
// the component.
FileCardFormV3.__validator = filesV3.validator;
FileCardFormV3.__screenParamsHandler = filesV3.screenParamsHandler;
