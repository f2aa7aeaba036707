import { useContext, useEffect, useId } from 'react';

import type { MediaPayload, MediaResult } from '@/modules/selectors/types';
import { useReturnTarget } from '@/modules/selectors/useReturnTarget';

import { AttachedFiles } from '../files/AttachedFiles';
import {
  addSelectedFile,
  type FileSelector,
  getAttachedFiles,
  removeFile,
  useFileSelector,
} from '../files/attachments';
import { useFormField } from './contexts';
import { FieldLabelContext } from './FormField';

type FileText = string | ((files: MediaPayload[]) => string);

type Props = FileSelector & {
  fieldName?: string;
  required?: boolean;
  multiple?: boolean;
  /** Each attached file has this title. */
  titleOnItem?: FileText;
  placeholder?: FileText;
};

export function FieldFileCardV3(props: Props) {
  const { fieldName, required, multiple, titleOnItem, placeholder, ...fileSelector } = props;
  const { field, setField } = useFormField(fieldName);
  const { errorAriaProps } = useContext(FieldLabelContext);
  const openFileSelector = useFileSelector(fileSelector);
  const files = getAttachedFiles(field?.value);

  // The form only checks fields that have a state, so set a state even if the patient has not attached a file.
  const valid = validateFiles(field?.value, required);
  const isUpToDate = field !== undefined && field.required === required && field.valid === valid;
  useEffect(() => {
    if (!isUpToDate) setField({ required, valid });
  }, [isUpToDate, required, valid, setField]);

  const resultKey = useId();
  const selectorParams = useReturnTarget<MediaResult>(resultKey, (result) => {
    const newFiles = addSelectedFile(files, result, multiple);
    if (newFiles) setField({ value: newFiles });
  });
  /** Without an index, adds the selected file. */
  const selectFile = (replacedIndex?: number) =>
    openFileSelector({
      ...selectorParams,
      extraScreenParams: { individualItemIndex: replacedIndex },
      initialValue: replacedIndex === undefined ? undefined : files[replacedIndex],
    });

  const getText = (text?: FileText) => (typeof text === 'function' ? text(files) : text);
  return (
    <AttachedFiles
      files={files}
      multiple={multiple}
      valid={valid}
      errorAriaProps={errorAriaProps}
      titleOnItem={getText(titleOnItem)}
      placeholder={getText(placeholder)}
      optional={required === false}
      onPressFile={selectFile}
      onPressAdd={selectFile}
      onRemove={(index) => setField({ value: removeFile(files, index) })}
    />
  );
}

/** Returns undefined if the patient has never attached a file, so that the field shows no error yet. */
function validateFiles(value: unknown, required = true): boolean | undefined {
  const hasFiles = getAttachedFiles(value).length > 0;
  if (hasFiles || !required) return true;
  const wasNeverFilled = value == null;
  return wasNeverFilled ? undefined : false;
}
