import { type ComponentRef, useRef, useState } from 'react';
import { type LayoutChangeEvent, ScrollView, type ScrollViewProps, StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { LoadingOrError } from '@/components/widgets/notes/LoadingOrError';
import { logPress } from '@/core/logging/logging';
import type { ScreenProps } from '@/core/navigation/Route';
import { HeaderTail } from '@/core/screen/HeaderTail';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { TopBarBuffer } from '@/core/screen/TopBarBuffer';
import type { ScreenNames } from '@/modules/directory/routeNames';
import { Language } from '@/texts/Language';

import { DoctorBookmarkToggle } from '../../components/DoctorBookmarkToggle';
import { AnalyticsID } from '../../constants';
import { ProfileTop } from './ProfileTop';
import { ProfileSections } from './sections/ProfileSections';
import { useDoctorProfile } from './useDoctorProfile';
import { useProfileActions } from './useProfileActions';

/** The public profile of a doctor of the directory, from which the patient books. */
export function DoctorProfileBookingScreen({ route: { params } }: ScreenProps<typeof ScreenNames.DoctorProfile>) {
  const { data: doctor } = params;
  const { details, hasFailed, refresh, earliest } = useDoctorProfile(doctor);
  const actions = useProfileActions(params, details);
  const { scrollProps, onTopLayout, onHeadingLayout, isTopInView, goToClinicSchedules } = useProfileScrolling();

  const tail = (
    <>
      <HeaderTail tailType="share" onPress={actions.share} />
      <DoctorBookmarkToggle isIconOutlined usertag={doctor.usertag} />
    </>
  );
  const buttons = details && (
    <BottomButton
      enableFauxDisabled
      onlyPrimary={!details.clinics?.length}
      primaryTitle={Language.get('txt920')}
      primaryDisabled={actions.preventBooking}
      isPrimaryLoading={actions.isOpening}
      onPressPrimary={actions.book}
      secondaryTitle={Language.get('txt921')}
      onPressSecondary={goToClinicSchedules}
    />
  );

  return (
    <PlainScreen
      disableScroll
      ready={Boolean(details) || hasFailed}
      adjustRightSide={false}
      tail={tail}
      lastComponent={buttons}
    >
      {hasFailed && !details && <LoadingOrError contentName="The profile" hasFailed onRetry={refresh} />}
      {details && (
        <ScrollView {...scrollProps} contentContainerStyle={styles.page}>
          <View onLayout={onTopLayout}>
            <TopBarBuffer />
            <ProfileTop {...{ doctor, details, earliest, actions }} isInView={isTopInView} />
          </View>
          <ProfileSections {...{ doctor, details, actions }} onFirstHeadingLayout={onHeadingLayout} />
        </ScrollView>
      )}
    </PlainScreen>
  );
}

/** The first entry lies below the top block and the first section's heading; the clinics are always first. */
function useProfileScrolling() {
  const ref = useRef<ComponentRef<typeof ScrollView>>(null);
  const heights = useRef({ top: 0, heading: 0 });
  const [isTopInView, setTopInView] = useState(true);
  const firstEntry = () => heights.current.top + heights.current.heading;

  const keep = (part: 'top' | 'heading') => (event: LayoutChangeEvent) => {
    heights.current[part] = event.nativeEvent.layout.height;
  };
  const onScroll: ScrollViewProps['onScroll'] = ({ nativeEvent }) =>
    setTopInView(nativeEvent.contentOffset.y <= firstEntry());

  return {
    scrollProps: { ref, onScroll, scrollEventThrottle: 100 },
    onTopLayout: keep('top'),
    onHeadingLayout: keep('heading'),
    isTopInView,
    goToClinicSchedules() {
      logPress(AnalyticsID.DoctorProfile_ScheduleButton);
      ref.current?.scrollTo({ y: firstEntry() - 50, animated: true });
    },
  };
}

const styles = StyleSheet.create({ page: { paddingHorizontal: 20, paddingBottom: 80 } });
