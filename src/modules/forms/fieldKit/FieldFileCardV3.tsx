import { useContext, useEffect, useId } from 'react';

import type { MediaPayload, MediaResult } from '@/modules/selectors/types';
import { useSelectorResult } from '@/modules/selectors/useSelectorResult';

import { AttachedFiles } from '../files/AttachedFiles';
import { type FileSelector, filesIn, useFileSelector, withAnswer, withoutFile } from '../files/attachments';
import { useFormField } from './contexts';
import { FrameContext } from './FormField';

type Words = string | ((files: MediaPayload[]) => string);

type Props = FileSelector & {
  fieldName?: string;
  required?: boolean;
  multiple?: boolean;
  titleOnItem?: Words;
  placeholder?: Words;
};

/** Its value is the records of the attached files. */
export function FieldFileCardV3({ fieldName, required, multiple, titleOnItem, placeholder, ...selector }: Props) {
  const { field, setField } = useFormField(fieldName);
  const { errorTie } = useContext(FrameContext);
  const openSelector = useFileSelector(selector);
  const files = filesIn(field?.value);

  const isEnough = files.length ? files.every(Boolean) : required === false;
  // A file that is missing is no error before there has been one.
  const valid = isEnough || (field?.value == null ? undefined : false);
  const isWritten = field !== undefined && field.required === required && field.valid === valid;
  useEffect(() => {
    if (!isWritten) setField({ required, valid });
  }, [isWritten, required, valid, setField]);

  const request = useSelectorResult<MediaResult>(useId(), (answer) => {
    const value = withAnswer(files, answer, multiple);
    if (value) setField({ value });
  });
  const open = (place?: number) =>
    openSelector({ ...request, extraScreenParams: { individualItemIndex: place }, initialValue: files[place ?? -1] });

  const said = (words?: Words) => (typeof words === 'function' ? words(files) : words);
  return (
    <AttachedFiles
      {...{ files, multiple, valid, errorTie }}
      titleOnItem={said(titleOnItem)}
      placeholder={said(placeholder)}
      optional={required === false}
      onPress={open}
      onRemove={(place) => setField({ value: withoutFile(files, place) })}
    />
  );
}
