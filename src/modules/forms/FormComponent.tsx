import { createContext, useContext, useEffect, useImperativeHandle, useLayoutEffect, useMemo, useState } from 'react';
import { View } from 'react-native';

import { createEngine, type Engine } from './engine/createEngine';
import { PendingWritesContext, useFlushOnSubmit, useLeftWrites } from './engine/pendingWrites';
import type { FormComponentProps } from './engine/types';
import { useScreenAnswers } from './engine/useScreenAnswers';
import { FormField } from './FormField';
import { FlexGridLayout } from './grid/FlexGridLayout';
import { type LayoutItem, leavesOf } from './grid/order';
import type { FormItem } from './types';

/** Takes a cell, so that its neighbour stays as narrow as beside an item. */
const BLANK = '__blank__';

const FormContext = createContext<(FormComponentProps & { engine: Engine }) | undefined>(undefined);

/** Draws, writes and checks the items of a form. They belong to its host, which hears of every change. */
export function FormComponent(props: FormComponentProps) {
  const outer = useContext(FormContext);
  const { ref, data, order, targetData = 'data', gap = 20, rowGap, colGap } = props;
  const { scrollRef = outer?.scrollRef, positionRefCreator = outer?.positionRefCreator } = props;
  if (props.updateLastForm && !props.formVersions) throw new Error('A form that keeps a draft needs `formVersions`');

  const [engine] = useState(() => createEngine(props));
  useLayoutEffect(() => engine.follow(props));
  useLeftWrites(engine.pendingWrites, targetData);
  useEffect(() => engine.close, [engine]);
  useFlushOnSubmit(engine.answerOuterForm);

  const screenParamsCleaner = useScreenAnswers(engine, targetData);
  useImperativeHandle(ref, () => ({ ...engine, screenParamsCleaner }));

  const ids = leavesOf(order);
  // The validity follows these.
  useEffect(engine.formValidityChecker, [data, targetData, ids.join()]);

  // The rows stay as they are for as long as the same items are shown: a write only reaches their entries.
  const shown = ids.filter((id) => shouldItemShow(data[id], props)).join('\n');
  const grid = useMemo(() => {
    const shownIDs = new Set(shown.split('\n'));
    const renderItem = (id: LayoutItem) => {
      if (id === BLANK) return <View />;
      return id && shownIDs.has(id) ? <Entry key={id} id={id} /> : null;
    };
    return <FlexGridLayout data={order} {...{ renderItem, gap, rowGap, colGap }} />;
  }, [order, shown, gap, rowGap, colGap]);

  return (
    <FormContext value={{ ...props, targetData, scrollRef, positionRefCreator, engine }}>
      <PendingWritesContext value={engine.pendingWrites}>
        <View style={props.extStyle}>{grid}</View>
      </PendingWritesContext>
    </FormContext>
  );
}

function shouldItemShow(item: FormItem | undefined, form: FormComponentProps) {
  return typeof item?.visible === 'function' ? item.visible(item, form.data, form) : item && (item.visible ?? true);
}

function Entry({ id }: { id: string }) {
  const form = useContext(FormContext);
  const item = form?.data[id];
  if (!form || !item) return null;
  const { engine, previewMode, targetData, tokenObject, scrollRef } = form;
  const { setValue, getFormData, sourceRequest, invalidItemsReporting } = engine;
  return (
    <FormField
      {...{ item, previewMode, targetData, tokenObject, scrollRef }}
      {...{ setValue, getFormData, sourceRequest, invalidItemsReporting }}
      {...(followsOthers(item) && { formData: form.data, sharedData: form.sharedData })}
      ref={engine.refCreator(id)}
      positionRef={form.positionRefCreator?.(id)}
    />
  );
}

/** Called by the form itself, not while the item is drawn. */
const unseen = new Set(['validator', 'valueExtractor', 'visible']);

/** An item with code of its own may show what other items hold. All others are only drawn when they change. */
const followsOthers = (item: FormItem) =>
  Boolean(item.component) ||
  Object.entries(item).some(([name, setting]) => typeof setting === 'function' && !unseen.has(name));
