import { FormRenderItem__Input } from '../fields/FormRenderItem__Input';
import type { ItemType } from '../types';
import { textValidator } from './text';

export const input: ItemType = { Field: FormRenderItem__Input, validator: textValidator };
