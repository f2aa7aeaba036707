import { type Context, type Env, Hono } from 'hono';

import { respondNotFound, respondToError } from '../errorResponses.ts';
import type { Family } from '../features/samplePatients/family.ts';

type Method = 'GET' | 'POST' | 'DELETE';
type Handler<Path extends string> = (call: Context<Env, Path>) => Response | Promise<Response>;

export type Handle = { method: Method; path: string; sentence: string };

/**
 * `fields` are filled in by the person, begin with these values, and join the body; a number stays a number. Several
 * numbers by name are to choose from.
 */
export type Button = { label: string } & (
  | { post: string; body?: object; fields?: Record<string, string | number | Record<string, number>> }
  | { delete: string }
  | { open: string }
);

/** A row that `isSaid` is a line of the chat above it. */
export type Row = { text: string; buttons?: Button[]; isSaid?: boolean };

export type Section = { title: string; rowsOf: (samplePatient: Family) => Row[] };

/** What plays the other side, on every host under /control: handles for tests, and a page with buttons for people. */
export class Control {
  readonly routes = new Hono().onError(respondToError).notFound(respondNotFound);
  readonly handles: Handle[] = [];
  readonly sections: Section[] = [];

  readonly get = this.adding('GET');
  readonly post = this.adding('POST');
  readonly delete = this.adding('DELETE');

  /** The rows are asked for anew whenever the page is drawn. */
  section(title: string, rowsOf: Section['rowsOf']): void {
    this.sections.push({ title, rowsOf });
  }

  private adding(method: Method) {
    return <Path extends string>(path: Path, sentence: string, handler: Handler<Path>): void => {
      this.handles.push({ method, path: `/control${path}`, sentence });
      this.routes.on(method, path, handler);
    };
  }
}
