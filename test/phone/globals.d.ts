// Global functions that phones and browsers have in common. When the phone's code is checked, TypeScript knows no
// others.
declare function atob(text: string): string;
declare function btoa(text: string): string;
declare function structuredClone<Value>(value: Value): Value;
declare const performance: { now(): number };
declare function setTimeout(handler: (...none: never[]) => void, timeout?: number): number;
/** Only exists in browsers. */
declare var location: { search: string } | undefined;
