/** An enumeration whose values equal their names, in the order given. */
export const enumOf = <const Name extends string>(names: readonly Name[]) =>
  Object.fromEntries(names.map((name) => [name, name])) as { readonly [N in Name]: N };
