import { Language } from '@/texts/Language';

import { Note } from './notes/Note';

export const RequiredFieldsNote = () => <Note textString={Language.get('txt133')} />;
