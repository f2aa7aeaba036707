import type { WidgetData } from '@/modules/healthRecords/analytics/widgetParameters';

/** How a card tells the dashboard what it shows. */
export type OnWidgetRender = <Name extends keyof WidgetData>(name: Name, data: WidgetData[Name]) => void;

export type WidgetProps = { onWidgetRender?: OnWidgetRender };
