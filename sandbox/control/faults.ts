import type { Body } from '../service/body';

/** What shall go wrong with the next requests under a path. */
interface Fault {
  path: string;
  /** Only requests of this kind. */
  method: string;
  status?: number;
  /** A text goes out as it is, as from a proxy that has never heard of JSON. */
  body: unknown;
  delay: number;
  /** Waits until the faults are ended. */
  held: boolean;
  offline: boolean;
  /** The service does its work, and only the answer is lost. */
  lost: boolean;
  times: number;
}

export const isUnder = (path: string, parent: string): boolean =>
  path === parent || path.startsWith(parent.endsWith('/') ? parent : `${parent}/`);

export class Faults {
  private ordered: Fault[] = [];
  private readonly waiting = new Set<() => void>();

  order(wanted: Body): void {
    this.ordered.push({
      path: wanted.text('path'),
      method: wanted.text('method'),
      status: wanted.number('status'),
      body: wanted.raw('body'),
      delay: wanted.number('delay') ?? 0,
      held: wanted.flag('held') ?? false,
      offline: wanted.flag('offline') ?? false,
      lost: wanted.flag('lost') ?? false,
      times: wanted.number('times') ?? 1,
    });
  }

  /** The fault that this request gets; it counts as one of its times. */
  take(path: string, method: string): Fault | undefined {
    const fault = this.ordered.find(
      (one) => one.times > 0 && isUnder(path, one.path) && (one.method || method) === method,
    );
    if (fault) fault.times -= 1;
    return fault;
  }

  /** Until whoever holds the request lets it go. */
  wait = () => new Promise<void>((go) => void this.waiting.add(go));

  clear(): void {
    this.ordered = [];
    for (const go of this.waiting) go();
    this.waiting.clear();
  }
}
