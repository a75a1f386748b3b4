import { useSyncExternalStore } from 'react';

interface Observable<Value> {
  get: () => Value;
  set: (next: Value) => void;
  /** Whether there are listeners. */
  isObserved: () => boolean;
  /** Calls the listener whenever the value changes. Returns a cleanup function. */
  subscribe: (listener: () => void) => () => void;
}

/** Value that can be set from anywhere. Components read it with `useObservable` and re-render when it changes. */
export function observable<Value>(value: Value): Observable<Value> {
  const listeners = new Set<() => void>();
  return {
    get: () => value,
    set(next) {
      if (next === value) return;
      value = next;
      for (const listener of listeners) listener();
    },
    isObserved: () => listeners.size > 0,
    subscribe(listener) {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
}

export const useObservable = <Value>({ subscribe, get }: Observable<Value>): Value =>
  useSyncExternalStore(subscribe, get);
