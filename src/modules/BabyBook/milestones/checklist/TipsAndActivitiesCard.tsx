import LightBulb from 'fluentui-emoji/icons/flat/light-bulb.svg';
import { StyleSheet, View } from 'react-native';

import { BulletRow } from '@/components/text/BulletRow';
import { Text } from '@/components/text/StyledText';
import type { AgeGroup } from '@/modules/healthRecords/milestones/ageGroups';

import { MilestoneTipsAndActivitiesStrings } from './tips';

export function TipsAndActivitiesCard({ selectedGroup }: { selectedGroup: AgeGroup }) {
  const whose = selectedGroup.numberOfMonths < 15 ? "baby's" : "child's";
  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <LightBulb aria-hidden width={24} height={24} />
        <Text role="heading" xClass={['Body2', 'flex']}>
          Tips and Activities for this Age
        </Text>
      </View>
      <Text xClass="Paragraph2">
        {`As your ${whose} first teacher, you can help his or her learning and brain development. Try these simple tips and activities in a safe way. Talk with your ${whose} doctor and teachers if you have questions or for more ideas on how to help your ${whose} development.`}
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
