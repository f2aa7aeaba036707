import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { createAdaptorServer } from '@hono/node-server';
import { Hono } from 'hono';
import { cors } from 'hono/cors';

import { Clock } from './clock.ts';
import { answerWithFaults, Faults } from './faults.ts';
import { features } from './features.ts';
import { type HostName, hostNames, originOf } from './hosts.ts';

/** A feature of the stand-in back end: sets up its routes and samples, and returns what other features may use. */
export type Feature<Offer = unknown> = (sandbox: Sandbox) => Offer;

/** One running stand-in back end. Everything lives in memory; two of them know nothing of each other. */
export class Sandbox {
  readonly clock = new Clock();
  readonly faults = new Faults();
  /** Plays the other side: reachable on every host under /control. */
  readonly control = new Hono();
  port = 0;
  /** The plain HTTP server, for what is not a request and an answer: sockets. */
  server: Server | undefined;

  private readonly hosts = new Map<HostName, Hono>();
  private readonly installed = new Map<Feature, unknown>();

  constructor() {
    for (const feature of features) this.use(feature);
  }

  /** The routes of one host. */
  host(name: HostName): Hono {
    const known = this.hosts.get(name);
    if (known) return known;
    const host = new Hono();
    this.hosts.set(name, host);
    return host;
  }

  /** What another feature offers; sets it up first where that has not happened yet. */
  use<Offer>(feature: Feature<Offer>): Offer {
    if (!this.installed.has(feature)) this.installed.set(feature, feature(this));
    return this.installed.get(feature) as Offer;
  }

  /** The address of one host, without a slash at the end. */
  origin(name: HostName): string {
    return originOf(name, this.port);
  }

  async start(port: number): Promise<void> {
    const server = createAdaptorServer({ fetch: this.routes().fetch }) as Server;
    await new Promise<void>((resolve, reject) => {
      server.once('error', reject);
      server.listen(port, () => resolve());
    });
    this.server = server;
    this.port = (server.address() as AddressInfo).port;
  }

  async stop(): Promise<void> {
    const server = this.server;
    if (!server) return;
    server.closeAllConnections();
    await new Promise((resolve) => server.close(resolve));
  }

  private routes(): Hono {
    const routes = new Hono();
    routes.use(cors({ origin: (origin) => origin || '*', credentials: false, maxAge: 600 }));
    routes.route('/control', this.control);
    routes.use(answerWithFaults(this.faults));
    routes.all('*', (call) => {
      const name = new URL(call.req.url).hostname.split('.')[0] as HostName;
      return hostNames.includes(name) ? this.host(name).fetch(call.req.raw, call.env) : call.notFound();
    });
    return routes;
  }
}
