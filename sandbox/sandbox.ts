import type { Server } from 'node:http';
import type { AddressInfo, Socket } from 'node:net';
import { createAdaptorServer } from '@hono/node-server';
import { Hono } from 'hono';
import { cors } from 'hono/cors';
import { matchedRoutes } from 'hono/route';

import { Clock } from './clock.ts';
import { Control } from './control/Control.ts';
import { respondWithControlPanel } from './control/page.ts';
import { respondNotFound, respondToError } from './errorResponses.ts';
import { applyFaults, Faults } from './faults.ts';
import { features } from './features.ts';
import { findHost, getOrigin, type HostName } from './hosts.ts';
import { RequestLog } from './requestLog.ts';

/**
 * A feature of the sandbox. The function adds the feature's routes and sample data, and returns what other features
 * use.
 */
export type Feature<Exports = unknown> = (sandbox: Sandbox) => Exports;

/**
 * A server that simulates the back end and all outside services. All data is in memory, and each sandbox has its own
 * data.
 */
export class Sandbox {
  readonly clock = new Clock();
  readonly faults = new Faults();
  readonly requestLog = new RequestLog();
  /** Requests of the app for which no feature has a route, such as "GET http://…". They make a test fail. */
  readonly unhandledRequests: string[] = [];
  /** The /control endpoints. Tests and people use them to act as the doctor, the pharmacy and so on. */
  readonly control = new Control();
  /** The folder of the web app that this sandbox serves. */
  readonly webBuild: string;
  port = 0;

  private readonly hosts = new Map<HostName, Hono>();
  private readonly installedFeatures = new Map<Feature, unknown>();
  private readonly startListeners: ((server: Server) => void)[] = [];
  private readonly connections = new Set<Socket>();
  private server: Server | undefined;

  constructor(webBuild = process.env.WEB_BUILD ?? 'dist') {
    this.webBuild = webBuild;
    // The first call of `getFeature` installs the feature.
    for (const feature of features) this.getFeature(feature);
  }

  /** Returns the routes of a host, so that features can add theirs. */
  host(name: HostName): Hono {
    const existingRoutes = this.hosts.get(name);
    if (existingRoutes) return existingRoutes;
    const routes = createRoutes().notFound((context) => {
      // A route can itself respond with "not found", for example if the app requests a file that doesn't exist.
      const middlewareMethod = 'ALL';
      const hasRoute = matchedRoutes(context).some(({ method }) => method !== middlewareMethod);
      if (!hasRoute) this.unhandledRequests.push(`${context.req.method} ${context.req.url}`);
      return respondNotFound(context);
    });
    this.hosts.set(name, routes);
    return routes;
  }

  /**
   * Returns the stores, services and functions that a feature provides for other features. Installs the feature first
   * if necessary.
   */
  getFeature<Exports>(feature: Feature<Exports>): Exports {
    if (!this.installedFeatures.has(feature)) this.installedFeatures.set(feature, feature(this));
    return this.installedFeatures.get(feature) as Exports;
  }

  /** Calls the listener with the HTTP server just before the server starts. Features use this to add WebSockets. */
  onStart(listener: (server: Server) => void): void {
    this.startListeners.push(listener);
  }

  /** Returns the URL of a host, without a slash at the end. */
  getOrigin(name: HostName): string {
    return getOrigin(name, this.port);
  }

  /** Sends a request to /control without using the network. Request and response bodies are JSON texts. */
  async sendControlRequest(method: string, path: string, body?: string): Promise<string> {
    const response = await this.control.routes.request(path, { method, body });
    const responseText = await response.text();
    if (!response.ok) throw new Error(`${method} /control${path} returned ${response.status}: ${responseText}`);
    return responseText;
  }

  /** Starts the server on the port, or by default on any free port. */
  async start(port = 0): Promise<void> {
    const server = createAdaptorServer({ fetch: this.createServerRoutes().fetch }) as Server;
    server.on('connection', (connection: Socket) => {
      this.connections.add(connection);
      connection.once('close', () => this.connections.delete(connection));
    });
    for (const listener of this.startListeners) listener(server);
    await new Promise<void>((resolve, reject) => {
      server.once('error', reject);
      // Accept connections only from this machine, because /control needs no sign-in.
      server.listen(port, '127.0.0.1', resolve);
    });
    this.server = server;
    this.port = (server.address() as AddressInfo).port;
  }

  /** Stops the server and closes all connections immediately, as if the back end had crashed. */
  async stop(): Promise<void> {
    const { server } = this;
    if (!server) return;
    this.server = undefined;
    const closed = new Promise((resolve) => server.close(resolve));
    for (const connection of this.connections) connection.destroy();
    await closed;
  }

  private createServerRoutes(): Hono {
    const routes = createRoutes();
    routes.use(cors({ origin: '*', exposeHeaders: ['*'], maxAge: 600 }));
    routes.get('/control', (context) => respondWithControlPanel(this, context));
    routes.route('/control', this.control.routes);
    // Without this route, a mistyped /control path would return the app's start page.
    routes.all('/control/*', respondNotFound);
    // Browsers request this icon for every page without an icon of its own.
    routes.get('/favicon.ico', async (context, next) => {
      const isApp = findHost(context.req.url) === 'app';
      return isApp ? next() : context.body(null, 204);
    });
    routes.use(this.requestLog.logRequest, applyFaults(this.faults));
    routes.all('*', (context) => {
      const hostName = findHost(context.req.url);
      if (!hostName) return context.notFound();
      // The staging host has the same routes as the API.
      const hostRoutes = this.host(hostName === 'staging' ? 'api' : hostName);
      return hostRoutes.fetch(context.req.raw, context.env);
    });
    return routes;
  }
}

const createRoutes = () => new Hono().onError(respondToError).notFound(respondNotFound);
