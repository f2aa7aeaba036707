import { useNavigation, useRoute } from '@react-navigation/native';

import { Text } from '@/components/text/StyledText';
import { AttachRow } from '@/modules/files/modifiers/AttachRow';
import { getHPExpressCatalog } from '@/modules/orders/labs/service';
import type { ParamsFor } from '@/modules/selectors/items/types';
import { ScreenNames } from '@/modules/selectors/routeNames';

import { type TestsModifier, testCatalog } from './testCatalog';

/** The tests of an express booking; a doctor's request may be attached instead. */
export const HPExpressTests: TestsModifier = (host) => ({
  ...testCatalog('HPExpress', getHPExpressCatalog)(host),
  headerTopComponent: Header,
});

function Header() {
  const navigation = useNavigation();
  const { __sourceRequest, prevState, targetData, fieldName, current } = useRoute()
    .params as ParamsFor<'HPExpressTests'>;
  const onPressAttachLabRequest = () =>
    navigation.navigate(ScreenNames.ItemSelector, {
      dataType: 'LabTests',
      __sourceRequest,
      prevState,
      extraScreenParams: { targetData, fieldName, servicetype: 'HomeService', __sourceRequest },
      willGoBack: true,
      current,
    });
  return (
    <>
      <AttachRow title="Attach a lab request" onPress={onPressAttachLabRequest} />
      <Text role="heading" xClass="Title3">
        Browse Lab Tests
      </Text>
    </>
  );
}
