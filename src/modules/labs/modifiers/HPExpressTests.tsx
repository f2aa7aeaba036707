/*
 * Lists the lab tests that can be chosen for an express booking, with a header above them. The
 * list comes from the shared catalogue settings, to which only the header is added here. The
 * header offers a second way to fill the same booking field, by attaching a lab request, and hands
 * the booking form's return data on to the list of requests.
 */
import { useNavigation, useRoute } from '@react-navigation/native';

import { Text } from '@/components/text/StyledText';
import { AttachRow } from '@/modules/files/modifiers/AttachRow';
import { getHPExpressCatalog } from '@/modules/orders/labs/service';
import type { ParamsFor } from '@/modules/selectors/items/types';
import { ScreenNames } from '@/modules/selectors/routeNames';

import { createLabRequestListParams } from '../items/helpers';
import { createTestCatalogSettings, type TestCatalogSettingsFactory } from './testCatalog';

export const HPExpressTests: TestCatalogSettingsFactory = (screen) => ({
  ...createTestCatalogSettings('HPExpress', getHPExpressCatalog)(screen),
  headerTopComponent: TestListHeader,
});

function TestListHeader() {
  const navigation = useNavigation();
  const route = useRoute();
  const params = route.params as ParamsFor<'HPExpressTests'>;
  const openLabRequestList = () => {
    const { __sourceRequest, prevState: bookingForm, current: attachedRequests, targetData, fieldName } = params;
    // The selected lab request goes directly to the booking form, not to this list of tests.
    const returnTarget = { __sourceRequest, prevState: bookingForm, extraScreenParams: { targetData, fieldName } };
    // `current` comes after the spread, so the requests that are already attached reach the list
    // even if the helper sets a `current` of its own.
    navigation.navigate(ScreenNames.ItemSelector, {
      ...createLabRequestListParams(returnTarget),
      current: attachedRequests,
    });
  };
  return (
    <>
      <AttachRow title="Attach a lab request" onPress={openLabRequestList} />
      <Text role="heading" xClass="Title3">
        Browse Lab Tests
      </Text>
    </>
  );
}
