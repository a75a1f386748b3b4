// The kit of the feed service speaks to its surroundings by Node's name for them, which a page doesn't know.
const surroundings = globalThis as { global?: unknown };
surroundings.global ??= globalThis;

export {};
