// @ts-expect-error The package comes without types.
import InteractionManager from 'react-native-web/dist/exports/InteractionManager';

// A list asks here before it draws further rows. The package would wait for every animation to end and for an idle
// moment, which may never come; a phone's lists wait for neither.
InteractionManager.runAfterInteractions = (task: () => void) => {
  const timer = setTimeout(task);
  return { cancel: () => clearTimeout(timer) };
};
