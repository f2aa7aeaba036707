import { useNavigation, useRoute } from '@react-navigation/native';

import { Text } from '@/components/text/StyledText';
import { AttachRow } from '@/modules/files/modifiers/AttachRow';
import { getHPExpressCatalog } from '@/modules/orders/labs/service';
import type { ParamsFor } from '@/modules/selectors/items/types';
import { ScreenNames } from '@/modules/selectors/routeNames';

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
    navigation.navigate(ScreenNames.ItemSelector, {
      dataType: 'LabTests',
      // The list returns the selected lab request directly to the booking form, not to this screen.
      __sourceRequest,
      prevState: bookingForm,
      // The list passes these params to the file viewer, which needs `__sourceRequest` to return a selected file.
      extraScreenParams: { targetData, fieldName, servicetype: 'HomeService', __sourceRequest },
      willGoBack: true,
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
