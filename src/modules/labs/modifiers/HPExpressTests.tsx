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
    const { __sourceRequest, prevState, current, targetData, fieldName } = params;
    navigation.navigate(ScreenNames.ItemSelector, {
      dataType: 'LabTests',
      // With the same values as for this screen, the selected lab request is returned directly to the booking form.
      __sourceRequest,
      prevState,
      // The patient can also select a lab request in the file viewer. The list passes these params to the viewer.
      extraScreenParams: { targetData, fieldName, servicetype: 'HomeService', __sourceRequest },
      willGoBack: true,
      current,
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
