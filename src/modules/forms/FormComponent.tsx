import { createContext, useContext, useEffect, useImperativeHandle, useLayoutEffect, useMemo, useState } from 'react';
import { View } from 'react-native';

import { createEngine, type Engine } from './engine/createEngine';
import type { FormComponentProps } from './engine/types';
import { useScreenResult } from './engine/useScreenResult';
import { useSaveTextOfRemovedFields, useWriteBeforeSubmit, WriteTextContext } from './engine/writeTextFunctions';
import { FormField } from './FormField';
import { FlexGridLayout } from './grid/FlexGridLayout';
import { getItemIDs, type LayoutItemID } from './grid/layout';
import type { FormItem } from './types';

/** An empty cell in the layout. For example, `['city', '__blank__']` shows the city in the left half of a row. */
const BLANK = '__blank__';

const FormContext = createContext<(FormComponentProps & { engine: Engine }) | undefined>(undefined);

/** The items belong to the state of the parent, which gets all changes through `onDataChange`. */
export function FormComponent(props: FormComponentProps) {
  const outerForm = useContext(FormContext);
  const { ref, data, order, targetData = 'data', gap = 20, rowGap, colGap } = props;
  const { scrollRef = outerForm?.scrollRef, positionRefCreator = outerForm?.positionRefCreator } = props;
  if (props.updateLastForm && !props.formVersions) throw new Error('A form that keeps a draft needs `formVersions`');

  const [engine] = useState(() => createEngine(props));
  useLayoutEffect(() => engine.updateProps(props));
  useSaveTextOfRemovedFields(engine.writeTextFunctions, targetData);
  useEffect(() => engine.close, [engine]);
  useWriteBeforeSubmit(engine.flushForOuterForm);

  const screenParamsCleaner = useScreenResult(engine, targetData);
  useImperativeHandle(ref, () => ({ ...engine, screenParamsCleaner }));

  const itemIDs = getItemIDs(order);
  useEffect(engine.formValidityChecker, [data, targetData, itemIDs.join()]);

  // The ids are joined to a string, because `useMemo` compares dependencies by identity. So the layout only renders
  // again when an item appears or disappears, and not after each change of a value.
  const visibleIDs = itemIDs.filter((id) => shouldItemShow(data[id], props)).join('\n');
  const layout = useMemo(() => {
    const visibleIDSet = new Set(visibleIDs.split('\n'));
    const renderItem = (id: LayoutItemID) => {
      if (id === BLANK) return <View />;
      return id && visibleIDSet.has(id) ? <ItemField key={id} id={id} /> : null;
    };
    return <FlexGridLayout data={order} renderItem={renderItem} gap={gap} rowGap={rowGap} colGap={colGap} />;
  }, [order, visibleIDs, gap, rowGap, colGap]);

  return (
    <FormContext value={{ ...props, targetData, scrollRef, positionRefCreator, engine }}>
      <WriteTextContext value={engine.writeTextFunctions}>
        <View style={props.extStyle}>{layout}</View>
      </WriteTextContext>
    </FormContext>
  );
}

function shouldItemShow(item: FormItem | undefined, form: FormComponentProps) {
  if (!item) return false;
  return typeof item.visible === 'function' ? item.visible(item, form.data, form) : (item.visible ?? true);
}

function ItemField({ id }: { id: string }) {
  const form = useContext(FormContext);
  const item = form?.data[id];
  if (!form || !item) return null;
  const { engine: formFunctions } = form;
  // Don't pass the data of the whole form to all items. Each item would then render again whenever any item changes.
  const needsFormData = usesFormData(item);
  return (
    <FormField
      item={item}
      previewMode={form.previewMode}
      targetData={form.targetData}
      tokenObject={form.tokenObject}
      scrollRef={form.scrollRef}
      setValue={formFunctions.setValue}
      getFormData={formFunctions.getFormData}
      sourceRequest={formFunctions.sourceRequest}
      invalidItemsReporting={formFunctions.invalidItemsReporting}
      formData={needsFormData ? form.data : undefined}
      sharedData={needsFormData ? form.sharedData : undefined}
      ref={formFunctions.refCreator(id)}
      positionRef={form.positionRefCreator?.(id)}
    />
  );
}

/** The form itself calls these functions of an item. The item's field calls all others, and needs the form's data. */
const functionsCalledByForm = new Set(['validator', 'valueExtractor', 'visible']);

const usesFormData = (item: FormItem) =>
  Boolean(item.component) ||
  Object.entries(item).some(
    ([settingName, setting]) => typeof setting === 'function' && !functionsCalledByForm.has(settingName),
  );
