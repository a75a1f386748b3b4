import { useSyncExternalStore } from 'react';

interface Observable<Value> {
  get: () => Value;
  set: (next: Value) => void;
  /** Whether anybody would be told. */
  isObserved: () => boolean;
  /** Tells of every other value, until the function it gives back is called. */
  subscribe: (listener: () => void) => () => void;
}

/** A value that is set from anywhere and drawn wherever `useObservable` reads it. */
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
