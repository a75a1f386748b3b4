type AddressComponent = { types: string[]; long_name: string; short_name: string };

/** Place that the geocoding service found for a position. Results are ordered from the most precise to the widest. */
export type GeocodeResult = { address_components: AddressComponent[] };

function findComponent(results: GeocodeResult[], type: string): AddressComponent | undefined {
  const components = results.flatMap((result) => result.address_components);
  return components.find(({ types }) => types.includes(type));
}

export const getPostalCode = (results: GeocodeResult[]): string | null =>
  findComponent(results, 'postal_code')?.long_name ?? null;

export const getLocality = (results: GeocodeResult[]): string | null =>
  findComponent(results, 'locality')?.long_name ?? null;

/** Returns a code such as "US". */
export const getCountryCode = (results: GeocodeResult[]): string | null =>
  findComponent(results, 'country')?.short_name ?? null;

export const getCountryName = (results: GeocodeResult[]): string | null =>
  findComponent(results, 'country')?.long_name ?? null;
