import type { Body } from '../service/body';

/** A failure to simulate for the next requests under a path. */
interface Fault {
  path: string;
  /** Applies only to this HTTP method; "" means all. */
  method: string;
  status?: number;
  /** Response body. A string is sent as HTML, like the error page of a proxy, anything else as JSON. */
  body: unknown;
  /** Milliseconds before the request is handled. */
  delay: number;
  /** The request is handled only after the faults are cleared. */
  held: boolean;
  /** The connection is closed before the service handles the request. */
  offline: boolean;
  /** The service handles the request, but the client gets no response. */
  lost: boolean;
  /** The number of requests to which the fault still applies. */
  times: number;
}

export const isPathUnder = (path: string, parent: string): boolean =>
  path === parent || path.startsWith(parent.endsWith('/') ? parent : `${parent}/`);

export class Faults {
  private faults: Fault[] = [];
  private readonly heldRequests = new Set<() => void>();

  add(options: Body): void {
    this.faults.push({
      path: options.text('path'),
      method: options.text('method'),
      status: options.number('status'),
      body: options.raw('body'),
      delay: options.number('delay') ?? 0,
      held: options.flag('held') ?? false,
      offline: options.flag('offline') ?? false,
      lost: options.flag('lost') ?? false,
      times: options.number('times') ?? 1,
    });
  }

  /** Returns the fault to apply to this request, if any, and counts it as used. */
  take(path: string, method: string): Fault | undefined {
    const fault = this.faults.find(
      (candidate) =>
        candidate.times > 0 &&
        isPathUnder(path, candidate.path) &&
        (candidate.method || method) === method,
    );
    if (fault) fault.times -= 1;
    return fault;
  }

  /** Resolves when the faults are cleared. */
  waitUntilCleared = () => new Promise<void>((release) => void this.heldRequests.add(release));

  clear(): void {
    this.faults = [];
    for (const release of this.heldRequests) release();
    this.heldRequests.clear();
  }
}
