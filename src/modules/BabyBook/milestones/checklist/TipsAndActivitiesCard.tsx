import LightBulbPicture from 'fluentui-emoji/icons/flat/light-bulb.svg';
import { StyleSheet, View } from 'react-native';

import { BulletRow } from '@/components/text/BulletRow';
import { Text } from '@/components/text/StyledText';
import type { AgeGroup } from '@/modules/healthRecords/milestones/ageGroups';

import { MilestoneTipsAndActivitiesStrings } from './tips';

/** From this age on, the text says "child" instead of "baby". */
const firstMonthAsChild = 15;

export function TipsAndActivitiesCard({ selectedGroup }: { selectedGroup: AgeGroup }) {
  const isBaby = selectedGroup.numberOfMonths < firstMonthAsChild;
  const possessive = isBaby ? "baby's" : "child's";
  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <LightBulbPicture aria-hidden width={24} height={24} />
        <Text role="heading" xClass={['Body2', 'flex']}>
          Tips and Activities for this Age
        </Text>
      </View>
      <Text xClass="Paragraph2">
        {`As your ${possessive} first teacher, you can help his or her learning and brain development. Try these simple tips and activities in a safe way. Talk with your ${possessive} doctor and teachers if you have questions or for more ideas on how to help your ${possessive} development.`}
      </Text>
      {MilestoneTipsAndActivitiesStrings[selectedGroup.id].map((tip) => (
        <BulletRow key={tip} fullWidth bulletContainerStyle={styles.bullet}>
          <Text xClass="Paragraph2">{tip}</Text>
        </BulletRow>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 16, borderRadius: 10, backgroundColor: '#FFF8E5' },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  bullet: { height: 20 },
});
