import Clock from 'fluentui-emoji/icons/flat/alarm-clock.svg';
import Hands from 'fluentui-emoji/icons/flat/palms-up-together-default.svg';
import Smile from 'fluentui-emoji/icons/flat/smiling-face-with-smiling-eyes.svg';
import Heart from 'fluentui-emoji/icons/flat/sparkling-heart.svg';
import Speech from 'fluentui-emoji/icons/flat/speech-balloon.svg';

import { Language } from '@/texts/Language';

/** The compliments from which the patient can choose. The back end identifies a compliment by its `value`. */
export const complimentItems = [
  { key: 'caringDoctor', value: 1, icon: Heart, title: Language.get('txt852'), desc: Language.get('txt846') },
  { key: 'goodCommunicator', value: 2, icon: Speech, title: Language.get('txt853'), desc: Language.get('txt847') },
  { key: 'pleasingPersonality', value: 3, icon: Smile, title: Language.get('txt854'), desc: Language.get('txt848') },
  { key: 'goodHands', value: 4, icon: Hands, title: Language.get('txt855'), desc: Language.get('txt849') },
  { key: 'onTime', value: 5, icon: Clock, title: Language.get('txt856'), desc: Language.get('txt850') },
];

export type Compliment = (typeof complimentItems)[number];

export const findCompliment = (key: unknown) => complimentItems.find((compliment) => compliment.key === key);
