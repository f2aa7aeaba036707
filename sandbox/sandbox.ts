import type { Server } from 'node:http';
import type { AddressInfo, Socket } from 'node:net';
import { createAdaptorServer } from '@hono/node-server';
import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { matchedRoutes } from 'hono/route';

import { CallLog } from './callLog.ts';
import { Clock } from './clock.ts';
import { Control } from './control/Control.ts';
import { answerControlPage } from './control/page.ts';
import { respondNotFound, respondToError } from './errorResponses.ts';
import { answerWithFaults, Faults } from './faults.ts';
import { features } from './features.ts';
import { findHost, type HostName, originOf } from './hosts.ts';

/** A feature of the stand-in back end: sets up its routes and samples, and returns what other features may use. */
export type Feature<Offer = unknown> = (sandbox: Sandbox) => Offer;

/** One running stand-in back end. Everything lives in memory; two of them know nothing of each other. */
export class Sandbox {
  readonly clock = new Clock();
  readonly faults = new Faults();
  readonly calls = new CallLog();
  /** The calls for which a host has no route, as "GET http://…". Each fails the test or the journey that made it. */
  readonly unknownCalls: string[] = [];
  /** Plays the other side: reachable on every host under /control. */
  readonly control = new Control();
  /** The folder of the built app that this sandbox serves. */
  readonly webBuild: string;
  port = 0;

  private readonly hosts = new Map<HostName, Hono>();
  private readonly installed = new Map<Feature, unknown>();
  private readonly startListeners: ((server: Server) => void)[] = [];
  private readonly connections = new Set<Socket>();
  private server: Server | undefined;

  constructor(webBuild = process.env.WEB_BUILD ?? 'dist') {
    this.webBuild = webBuild;
    for (const feature of features) this.use(feature);
  }

  /** The routes of one host. */
  host(name: HostName): Hono {
    const known = this.hosts.get(name);
    if (known) return known;
    const host = routesWithAnswers().notFound((call) => {
      // A route that has found no such record ends here too. What takes "ALL" only passes a call on.
      const hasRoute = matchedRoutes(call).some(({ method }) => method !== 'ALL');
      if (!hasRoute) this.unknownCalls.push(`${call.req.method} ${call.req.url}`);
      return respondNotFound(call);
    });
    this.hosts.set(name, host);
    return host;
  }

  /** What another feature offers; sets it up first where that has not happened yet. */
  use<Offer>(feature: Feature<Offer>): Offer {
    if (!this.installed.has(feature)) this.installed.set(feature, feature(this));
    return this.installed.get(feature) as Offer;
  }

  /** For what is no request with an answer, such as a socket: called with the plain server just before it listens. */
  onStart(listener: (server: Server) => void): void {
    this.startListeners.push(listener);
  }

  /** The address of one host, without a slash at the end. */
  origin(name: HostName): string {
    return originOf(name, this.port);
  }

  /** Calls /control from within this process. As text, which any side can read. */
  async ask(method: string, path: string, body?: string): Promise<string> {
    const answer = await this.control.routes.request(path, { method, body });
    const text = await answer.text();
    if (!answer.ok) throw new Error(`${method} /control${path} gave ${answer.status}: ${text}`);
    return text;
  }

  /** Listens on the port; 0 takes any free one. */
  async start(port: number): Promise<void> {
    const server = createAdaptorServer({ fetch: this.routes().fetch }) as Server;
    server.on('connection', (connection: Socket) => {
      this.connections.add(connection);
      connection.once('close', () => this.connections.delete(connection));
    });
    for (const listener of this.startListeners) listener(server);
    await new Promise<void>((resolve, reject) => {
      server.once('error', reject);
      // Whoever reaches /control can do anything, so only this machine may.
      server.listen(port, '127.0.0.1', resolve);
    });
    this.server = server;
    this.port = (server.address() as AddressInfo).port;
  }

  /** Cuts every connection, so that the app sees what it sees when the back end goes down. */
  async stop(): Promise<void> {
    const { server } = this;
    if (!server) return;
    this.server = undefined;
    const closed = new Promise((resolve) => server.close(resolve));
    for (const connection of this.connections) connection.destroy();
    await closed;
  }

  private routes(): Hono {
    const routes = routesWithAnswers();
    routes.use(cors({ origin: '*', exposeHeaders: ['*'], maxAge: 600 }));
    routes.get('/control', (call) => answerControlPage(this, call));
    routes.route('/control', this.control.routes);
    // Else the app's host would answer a mistyped handle with its page.
    routes.all('/control/*', respondNotFound);
    // A browser asks for it by itself wherever a page names no icon.
    routes.get('/favicon.ico', async (call, next) =>
      findHost(call.req.url) === 'app' ? next() : call.body(null, 204),
    );
    routes.use(this.calls.record, answerWithFaults(this.faults));
    routes.all('*', (call) => {
      const name = findHost(call.req.url);
      if (!name) return call.notFound();
      // Staging is the same back end under a second address.
      return this.host(name === 'staging' ? 'api' : name).fetch(call.req.raw, call.env);
    });
    return routes;
  }
}

const routesWithAnswers = () => new Hono().onError(respondToError).notFound(respondNotFound);
