/**
 * Removes an object's prototype. Needed for maps whose keys come from clients: otherwise keys such as "constructor" and
 * "__proto__" would find inherited properties.
 */
export function withoutPrototype<T extends object>(map: T): T {
  Object.setPrototypeOf(map, null);
  return map;
}
