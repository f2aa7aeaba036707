import type { WidgetData } from '@/modules/healthRecords/analytics/widgetParameters';

/** A dashboard card calls this with the data that it shows. The dashboard adds that data to its analytics events. */
export type OnWidgetRender = <WidgetName extends keyof WidgetData>(
  name: WidgetName,
  data: WidgetData[WidgetName],
) => void;

export type WidgetProps = { onWidgetRender?: OnWidgetRender };
