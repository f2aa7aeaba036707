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

/**
 * The profile of any doctor of the directory, with a button to book a consultation. `DoctorProfileScreen` is for
 * doctors who have records of the account's patients.
 */
export function DoctorProfileBookingScreen({ route: { params } }: ScreenProps<typeof ScreenNames.DoctorProfile>) {
  const { data: doctor } = params;
  const { details, hasFailed, refresh, earliestScheduleQuery } = useDoctorProfile(doctor);
  const actions = useProfileActions(params, details);
  const { scrollProps, handleTopLayout, handleFirstHeadingLayout, hasScrolledPastTop, goToClinicSchedules } =
    useProfileScrolling();

  const topBarButtons = (
    <>
      <HeaderTail tailType="share" onPress={actions.share} />
      <DoctorBookmarkToggle isIconOutlined usertag={doctor.usertag} />
    </>
  );
  const bottomButtons = details && (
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
      tail={topBarButtons}
      lastComponent={bottomButtons}
    >
      {hasFailed && !details && <LoadingOrError contentName="The profile" hasFailed onRetry={refresh} />}
      {details && (
        <ScrollView {...scrollProps} contentContainerStyle={styles.content}>
          <View onLayout={handleTopLayout}>
            <TopBarBuffer />
            <ProfileTop
              doctor={doctor}
              details={details}
              earliestScheduleQuery={earliestScheduleQuery}
              actions={actions}
              isInViewport={!hasScrolledPastTop}
            />
          </View>
          <ProfileSections
            doctor={doctor}
            details={details}
            actions={actions}
            onFirstHeadingLayout={handleFirstHeadingLayout}
          />
        </ScrollView>
      )}
    </PlainScreen>
  );
}

/** The distance between the first clinic and the top of the viewport after scrolling to the clinics. */
const clinicScrollMargin = 50;

function useProfileScrolling() {
  const scrollViewRef = useRef<ComponentRef<typeof ScrollView>>(null);
  const heightsRef = useRef({ topPart: 0, firstSectionHeading: 0 });
  const [hasScrolledPastTop, setHasScrolledPastTop] = useState(false);
  // The first section contains the clinics, below its heading.
  const getFirstClinicOffset = () => heightsRef.current.topPart + heightsRef.current.firstSectionHeading;

  const handleScroll: ScrollViewProps['onScroll'] = ({ nativeEvent }) =>
    setHasScrolledPastTop(nativeEvent.contentOffset.y > getFirstClinicOffset());

  return {
    scrollProps: { ref: scrollViewRef, onScroll: handleScroll, scrollEventThrottle: 100 },
    handleTopLayout({ nativeEvent }: LayoutChangeEvent) {
      heightsRef.current.topPart = nativeEvent.layout.height;
    },
    handleFirstHeadingLayout({ nativeEvent }: LayoutChangeEvent) {
      heightsRef.current.firstSectionHeading = nativeEvent.layout.height;
    },
    hasScrolledPastTop,
    goToClinicSchedules() {
      logPress(AnalyticsID.DoctorProfile_ScheduleButton);
      scrollViewRef.current?.scrollTo({ y: getFirstClinicOffset() - clinicScrollMargin, animated: true });
    },
  };
}

const styles = StyleSheet.create({ content: { paddingHorizontal: 20, paddingBottom: 80 } });
