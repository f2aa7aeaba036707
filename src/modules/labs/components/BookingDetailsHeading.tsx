/*
 * Renders a heading whose text is looked up on each render.
 */
import { Headings } from '@/components/text/Headings';
import { Language } from '@/texts/Language';

export const BookingDetailsHeading = () => <Headings heading={Language.get('txt795')} />;
