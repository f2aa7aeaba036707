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

/** Leaves the screen's way in to itself. */
const SETUP_PAUSE = 450;

/** Runs a form for as long as the component is there, and draws that again at each of its changes. */
export function useFormHost(Form: FormClass) {
  const props = useHostProps(Form);
  const [host] = useState(() => new FormHost(props));
  const changes = useSyncExternalStore(host.subscribe, host.countChanges);
  // What the form draws in this very pass reads them from the host.
  host.props = props;

  useLayoutEffect(() => {
    host._mounted = true;
    return () => host.close();
  }, [host]);
  useLayoutEffect(() => host.wasDrawn(changes));

  useEffect(() => {
    if (!host.props.route.params?.formType) {
      host.triggerLogEvent(LogEventNames.BadForm, { message: 'Data type is not defined' });
      return host.props.navigation.goBack();
    }
    const timer = setTimeout(() => host.screenSetup(Form), SETUP_PAUSE);
    return () => clearTimeout(timer);
  }, [host, Form]);

  const loading = useRead(async () => host.formClass.load?.(), [host.formClass.load], {
    enabled: !!host.formClass.load,
  });
  const loaded = loading.value;
  useLayoutEffect(() => {
    if (loaded) host.setState({ ...loaded, ready: true });
  }, [host, loaded]);

  useBackKey(host.backHandler);
  useConfirmLeave(host.askToLeave);
  return { host, loading };
}

function useHostProps(Form: FormClass) {
  const [route, navigation, dispatch] = [useRoute(), useNavigation(), useDispatch()];
  const values = useAppSelector((state) => Form.mapStateToProps(state, { route }), shallowEqual);
  return useMemo(
    () => ({ ...values, ...Form.mapDispatchToProps(dispatch, { route }), route, navigation }) as unknown as HostProps,
    [Form, values, dispatch, route, navigation],
  );
}
