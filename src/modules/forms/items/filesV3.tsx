import { useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';

import { Headings } from '@/components/text/Headings';
import type { MediaPayload } from '@/modules/selectors/types';

import { aboveField, ErrorText } from '../engine/FieldLabel';
import { drawn } from '../fields/words';
import { AttachedFiles } from '../files/AttachedFiles';
import { type FileSelector, filesIn, useFileSelector, withAnswer, withoutFile } from '../files/attachments';
import type { Drawn, FormItems, ItemBase, ItemFunction, ItemProps, ItemType } from '../types';

/** Its value is the records of the attached files, in their order. */
export type FilesItem = ItemBase<readonly MediaPayload[]> &
  FileSelector & {
    type: 'filesV3';
    multiple?: boolean;
    titleOnItem?: Drawn<string>;
    placeholder?: Drawn<string>;
    /** The selector opens only where this holds; `reject` says why not. */
    precondition?: (formData: FormItems, reject: (message: string) => void) => unknown;
    /** Takes the place of opening the selector. */
    onPress?: ItemFunction<[props: ItemProps, add: (place?: number) => void, remove: (place: number) => void], void>;
  };

function FileCardFormV3(props: ItemProps<FilesItem>) {
  const { item, setValue, targetData, isNotOptional } = props;
  const { key, name } = useRoute();
  const openSelector = useFileSelector(item);
  const files = filesIn(item.value);
  const write = setValue(targetData, item.id);

  const begin = useEffectEvent(() => {
    if (!Array.isArray(item.value) && (isNotOptional || item.value)) write([]);
  });
  useEffect(() => begin(), []);

  const reject = (validatorErrorMessage: string) => write(files, { valid: false, validatorErrorMessage }, true);
  const remove = (place: number) => write(withoutFile(files, place));
  const add = (place?: number) => {
    if (item.precondition && !item.precondition(props.getFormData(), reject)) return;
    openSelector({
      prevState: { key, name },
      __sourceRequest: props.sourceRequest(),
      extraScreenParams: { targetData, fieldName: item.id, individualItemIndex: place },
      token: props.tokenObject?.token,
      initialValue: files[place ?? -1],
    });
  };

  const [heading, subheading] = [drawn(item.title, props), drawn(item.subtitle, props)];
  return (
    <>
      {!!(heading || subheading) && <Headings {...{ heading, subheading }} containerStyle={styles.headings} />}
      {!!item.validatorErrorMessage && <ErrorText style={aboveField}>{item.validatorErrorMessage}</ErrorText>}
      <AttachedFiles
        files={files}
        multiple={item.multiple}
        titleOnItem={drawn(item.titleOnItem, props)}
        placeholder={drawn(item.placeholder, props)}
        valid={item.valid}
        optional={!isNotOptional}
        disabled={item.disabled}
        errorTie={props.errorTie}
        onPress={(place) => (item.onPress ? item.onPress(props, add, remove) : add(place))}
        onRemove={remove}
      />
    </>
  );
}

const styles = StyleSheet.create({ headings: { marginBottom: 10 } });

export const filesV3: Required<Omit<ItemType<FilesItem>, 'Preview'>> = {
  Field: FileCardFormV3,
  validator: ({ value }) => (filesIn(value).length ? { valid: true, validatorErrorMessage: '' } : { valid: false }),
  screenParamsHandler(write, answer, { value, multiple }) {
    const files = withAnswer(filesIn(value), answer, multiple);
    if (files) write(files);
    return Boolean(files);
  },
};

// For a "custom" item that has it as its component.
FileCardFormV3.__validator = filesV3.validator;
FileCardFormV3.__screenParamsHandler = filesV3.screenParamsHandler;
