type Component = { types: string[]; long_name: string; short_name: string };

/** One place that the geocoder found for a position, from the nearest to the widest. */
export type GeocodeResult = { address_components: Component[] };

function componentOf(results: GeocodeResult[], type: string): Component | undefined {
  const components = results.flatMap((result) => result.address_components);
  return components.find(({ types }) => types.includes(type));
}

export const getPostalCode = (results: GeocodeResult[]): string | null =>
  componentOf(results, 'postal_code')?.long_name ?? null;

export const getLocality = (results: GeocodeResult[]): string | null =>
  componentOf(results, 'locality')?.long_name ?? null;

/** Such as "US". */
export const getCountryCode = (results: GeocodeResult[]): string | null =>
  componentOf(results, 'country')?.short_name ?? null;

export const getCountryName = (results: GeocodeResult[]): string | null =>
  componentOf(results, 'country')?.long_name ?? null;
