import { type Context, type Env, Hono } from 'hono';

import { respondNotFound, respondToError } from '../errorResponses.ts';
import type { Family } from '../features/samplePatients/family.ts';

type Method = 'GET' | 'POST' | 'DELETE';
type Handler<Path extends string> = (context: Context<Env, Path>) => Response | Promise<Response>;

/** An endpoint as /control lists it. `sentence` describes what it does. */
export type Endpoint = { method: Method; path: string; sentence: string };

/** A field's initial value, or the options of a select field: their values by label. */
type Field = string | number | Record<string, number>;

/**
 * A button of the control panel sends a request to an endpoint below /control, or opens a page. The form beside the button
 * shows the `fields`. Their values are sent together with the `body`.
 */
export type Button = { label: string } & (
  | { post: string; body?: object; fields?: Record<string, Field> }
  | { delete: string }
  | { open: string }
);

/** `isDetail` rows belong to the row above them, for example as the last messages of a chat. They are less prominent. */
export type Row = { text: string; buttons?: Button[]; isDetail?: boolean };

export type Section = { title: string; createRows: (samplePatient: Family) => Row[] };

/**
 * The endpoints and the page under /control. Tests and people use them to do what happens outside the app: a doctor accepts
 * a booking, a pharmacy delivers an order, time passes.
 */
export class Control {
  readonly routes = new Hono().onError(respondToError).notFound(respondNotFound);
  readonly endpoints: Endpoint[] = [];
  readonly sections: Section[] = [];

  readonly get = this.createAddFunction('GET');
  readonly post = this.createAddFunction('POST');
  readonly delete = this.createAddFunction('DELETE');

  /** Adds a section to the page. `createRows` runs each time the page is rendered. */
  addSection(title: string, createRows: Section['createRows']): void {
    this.sections.push({ title, createRows });
  }

  private createAddFunction(method: Method) {
    return <Path extends string>(path: Path, sentence: string, handler: Handler<Path>): void => {
      this.endpoints.push({ method, path: `/control${path}`, sentence });
      this.routes.on(method, path, handler);
    };
  }
}
