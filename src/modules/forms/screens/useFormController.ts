/*
 * Connects a `FormController` to React: it feeds the controller with props, renders after its
 * changes, and closes it on unmount. The form itself is set up later by a timer, and if it has a
 * `load` method, the loaded values are then merged into the state. Back key and leave attempts go
 * to the controller, which can ask the patient first.
 */
import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { shallowEqual, useDispatch } from 'react-redux';

import { useBackKey } from '@/core/hooks/useBackKey';
import { useConfirmLeave } from '@/core/navigation/confirmLeave';
import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';

import type { FormClass } from '../BaseForm';
import { LogEventNames } from '../constants';
import { FormController } from '../controller/FormController';
import type { FormScreenProps } from '../controller/types';

/** Creating the form would slow down the entry animation of the screen, so wait until the animation has ended. */
const SETUP_DELAY_MS = 450;

export function useFormController(Form: FormClass) {
  const props = useFormScreenProps(Form);
  // The initializer runs once per mount, so the controller and its state survive renders. A
  // restart of the form needs a new mount.
  const [controller] = useState(() => new FormController(props));
  const changeCount = useSyncExternalStore(controller.subscribe, controller.getChangeCount);
  // Set the props before the screen renders the form, because methods of the form read them during the render.
  controller.props = props;

  useLayoutEffect(() => {
    controller._mounted = true;
    return () => controller.close();
  }, [controller]);
  // Has no dependency list, so it runs after each render and tells the controller which change
  // count that render has shown.
  useLayoutEffect(() => controller.handleRender(changeCount));

  useEffect(() => {
    if (!controller.props.route.params?.formType) {
      controller.triggerLogEvent(LogEventNames.BadForm, { message: 'Data type is not defined' });
      return controller.props.navigation.goBack();
    }
    // The cleanup cancels the timer, so a screen that closes within the delay never sets up its
    // form.
    const timer = setTimeout(() => controller.screenSetup(Form), SETUP_DELAY_MS);
    return () => clearTimeout(timer);
  }, [controller, Form]);

  // A form without `load` keeps the query disabled and has to become ready in another way.
  const hasDataToLoad = !!controller.formClass.load;
  const loadQuery = useQuery(async () => controller.formClass.load?.(), [controller.formClass.load], {
    enabled: hasDataToLoad,
  });
  const loadedState = loadQuery.value;
  useLayoutEffect(() => {
    // `ready` comes last, so loaded values can't switch it off.
    if (loadedState) controller.setState({ ...loadedState, ready: true });
  }, [controller, loadedState]);

  useBackKey(controller.backHandler);
  useConfirmLeave(controller.askToLeave);
  return { controller, loadQuery };
}

function useFormScreenProps(Form: FormClass) {
  const route = useRoute();
  const navigation = useNavigation();
  const dispatch = useDispatch();
  // `mapStateToProps` can return a new object each time. The shallow comparison avoids a render
  // when its values are the same.
  const storeValues = useAppSelector((state) => Form.mapStateToProps(state, { route }), shallowEqual);
  return useMemo(() => {
    const storeActions = Form.mapDispatchToProps(dispatch, { route });
    // `route` and `navigation` come last, so values from the store can't replace them.
    return { ...storeValues, ...storeActions, route, navigation } as unknown as FormScreenProps;
  }, [Form, storeValues, dispatch, route, navigation]);
}
