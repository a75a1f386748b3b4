// The feed SDK uses Node's `global`, which browsers don't have.
const globalScope = globalThis as { global?: unknown };
globalScope.global ??= globalThis;

export {};
