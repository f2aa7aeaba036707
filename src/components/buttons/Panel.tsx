import { TouchablePanel, type TouchablePanelProps } from './TouchablePanel';

/** A touchable in the look of a panel; the plain box of that name lies in `layout`. @unused */
export const Panel = (props: TouchablePanelProps) => <TouchablePanel __type="panel" {...props} />;
