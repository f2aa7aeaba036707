import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { shallowEqual, useDispatch } from 'react-redux';

import { useBackKey } from '@/core/hooks/useBackKey';
import { useConfirmLeave } from '@/core/navigation/confirmLeave';
import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';

import type { FormClass } from '../BaseForm';
import { LogEventNames } from '../constants';
import { FormHost } from '../host/FormHost';
import type { HostProps } from '../host/types';

/** The form is only created after the entry animation of the screen, so that it doesn't slow down the animation. */
const SETUP_DELAY_MS = 450;

/** Creates a `FormHost` that runs a form while the component is mounted. Renders the component after each change. */
export function useFormHost(Form: FormClass) {
  const props = useHostProps(Form);
  const [host] = useState(() => new FormHost(props));
  const changeCount = useSyncExternalStore(host.subscribe, host.getChangeCount);
  // Set the props during the render, because the form reads them from the host while it renders.
  host.props = props;

  useLayoutEffect(() => {
    host._mounted = true;
    return () => host.close();
  }, [host]);
  useLayoutEffect(() => host.handleRender(changeCount));

  useEffect(() => {
    if (!host.props.route.params?.formType) {
      host.triggerLogEvent(LogEventNames.BadForm, { message: 'Data type is not defined' });
      return host.props.navigation.goBack();
    }
    const timer = setTimeout(() => host.screenSetup(Form), SETUP_DELAY_MS);
    return () => clearTimeout(timer);
  }, [host, Form]);

  const hasDataToLoad = !!host.formClass.load;
  const loadQuery = useRead(async () => host.formClass.load?.(), [host.formClass.load], { enabled: hasDataToLoad });
  const loadedState = loadQuery.value;
  useLayoutEffect(() => {
    if (loadedState) host.setState({ ...loadedState, ready: true });
  }, [host, loadedState]);

  useBackKey(host.backHandler);
  useConfirmLeave(host.askToLeave);
  return { host, loadQuery };
}

function useHostProps(Form: FormClass) {
  const route = useRoute();
  const navigation = useNavigation();
  const dispatch = useDispatch();
  const storeValues = useAppSelector((state) => Form.mapStateToProps(state, { route }), shallowEqual);
  return useMemo(() => {
    const storeActions = Form.mapDispatchToProps(dispatch, { route });
    return { ...storeValues, ...storeActions, route, navigation } as unknown as HostProps;
  }, [Form, storeValues, dispatch, route, navigation]);
}
