// What a phone has of a browser's globals. Nothing else is known to tsconfig.native.json.
declare function atob(text: string): string;
declare function btoa(text: string): string;
declare function structuredClone<Value>(value: Value): Value;
declare const performance: { now(): number };
declare function setTimeout(handler: (...none: never[]) => void, timeout?: number): number;
/** A browser's alone. */
declare var location: { search: string } | undefined;
