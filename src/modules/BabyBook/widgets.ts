import type { WidgetData } from '@/modules/healthRecords/analytics/widgetParameters';

/** Each dashboard card reports the data that it shows. The dashboard adds this data to its analytics events. */
export type OnWidgetRender = <WidgetName extends keyof WidgetData>(
  name: WidgetName,
  data: WidgetData[WidgetName],
) => void;

export type WidgetProps = { onWidgetRender?: OnWidgetRender };
