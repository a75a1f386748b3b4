/** A phone has the app once. */
export function onRemovedElsewhere(_key: string, _listener: () => void): void {}
