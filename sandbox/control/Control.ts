import { type Context, type Env, Hono } from 'hono';

import { respondNotFound, respondToError } from '../errorResponses.ts';
import type { Family } from '../features/samplePatients/family.ts';

type Method = 'GET' | 'POST' | 'DELETE';
type Handler<Path extends string> = (context: Context<Env, Path>) => Response | Promise<Response>;

/** An endpoint below /control. Its `sentence` tells the users of the control panel what the endpoint does. */
export type Endpoint = { method: Method; path: string; sentence: string };

/**
 * An input on the control panel. A text or a number is the initial value. An object contains the options of a select
 * field: the number to send for each label. A select field can't send texts.
 */
type Field = string | number | Record<string, number>;

/**
 * A button on the control panel. It sends a request to an endpoint below /control, or opens the page `url`. The user
 * can change the `editableFields` of the request beside the button.
 */
export type Button = { label: string } & (
  | { postPath: string; fixedFields?: object; editableFields?: Record<string, Field> }
  | { deletePath: string }
  | { url: string }
);

/** A line on the control panel, with its buttons. Details of the row above, such as a chat's messages, are indented. */
export type Row = { text: string; buttons?: Button[]; isIndented?: boolean };

export type Section = { title: string; createRows: (samplePatient: Family) => Row[] };

/**
 * Collects the endpoints below /control and the sections of the control panel, a web page at /control. Tests and
 * developers use them to simulate what happens outside the app: a doctor accepts a booking, a pharmacy delivers an
 * order, time passes.
 */
export class Control {
  readonly routes = new Hono().onError(respondToError).notFound(respondNotFound);
  readonly endpoints: Endpoint[] = [];
  readonly sections: Section[] = [];

  readonly get = this.createAddFunction('GET');
  readonly post = this.createAddFunction('POST');
  readonly delete = this.createAddFunction('DELETE');

  /** Adds a section to the control panel. `createRows` runs each time the page is rendered. */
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
