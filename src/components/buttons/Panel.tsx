import { TouchablePanel, type TouchablePanelProps } from './TouchablePanel';

/** A `TouchablePanel` with panel styles. The simpler `Panel` in `layout` has no classes. @unused */
export const Panel = (props: TouchablePanelProps) => <TouchablePanel __type="panel" {...props} />;
