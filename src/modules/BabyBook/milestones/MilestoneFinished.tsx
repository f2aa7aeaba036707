/*
 * Draws the picture and the message for a child who has outgrown the milestones, with an
 * illustration that the dialog for a completed age group also uses.
 */
import BoyPicture from 'fluentui-emoji/icons/flat/boy-medium.svg';
import GirlPicture from 'fluentui-emoji/icons/flat/girl-medium.svg';
import StarPicture from 'fluentui-emoji/icons/flat/glowing-star.svg';
import { StyleSheet, View } from 'react-native';

import { ColorIllustration } from '@/components/illustrations/ColorIllustration';
import { Text } from '@/components/text/StyledText';
import type { Gender } from '@/modules/healthRecords/babies/babies';
import { useSelectedBaby } from '@/modules/healthRecords/babies/useSelectedBaby';

/**
 * Any gender other than 'MALE' gets the girl's picture, so callers that may not know the gender
 * must check it before they render this.
 */
export const ChildIllustration = ({ gender }: { gender: Gender }) => (
  <ColorIllustration picture={gender === 'MALE' ? BoyPicture : GirlPicture} badge={StarPicture} size={140} />
);

/** Shown in place of the milestones if the child is too old for them. */
export function MilestoneFinished() {
  // The gender is that of the selected baby. This component takes no profile id, so it can't show
  // another child.
  const { gender } = useSelectedBaby();
  return (
    <View style={styles.container}>
      <ChildIllustration gender={gender} />
      <Text xClass={['Body1', 'gray400', 'textCenter']}>Your baby's all grown up!</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  container: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
});
