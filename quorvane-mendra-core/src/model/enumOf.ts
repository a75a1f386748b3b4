/** Creates an enum object whose values equal their keys, in the given order. */
export const enumOf = <const Name extends string>(names: readonly Name[]) =>
  Object.fromEntries(names.map((name) => [name, name])) as { readonly [N in Name]: N };
