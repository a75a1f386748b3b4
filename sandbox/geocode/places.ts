import type { Place } from '../world/types';
import { countries, territories, towns, zipRegions } from './towns';
import type { Country, Town } from './towns';

function findClosest(candidates: Town[], distance: (town: Town) => number): Town | undefined {
  let best: Town | undefined;
  for (const town of candidates) if (!best || distance(town) < distance(best)) best = town;
  return best;
}

/** Finds the listed town with the closest ZIP code in the same state: neighbouring codes are near each other. */
export function findTownByZip(zipCode: string): Town | undefined {
  if (!/^\d{5}$/.test(zipCode)) return undefined;
  const region = Math.floor(Number(zipCode) / 100);
  const state = zipRegions.find(([from, to]) => from <= region && region <= to)?.[2];
  return findClosest(
    towns.filter((town) => town[1] === state),
    (town) => Math.abs(Number(town[2]) - Number(zipCode)),
  );
}

export function findPlaceByZip(zipCode: string): Place | undefined {
  const town = findTownByZip(zipCode);
  return town && { town: town[0], state: town[1], countryCode: 'US', zipCode };
}

const normalize = (text: string) =>
  text
    .toLowerCase()
    .replace(/[.,\s]+/g, ' ')
    .trim();

/** Finds a town by ZIP code or name, such as "53703", "Madison, WI" or "Madison". */
export function findTownByText(address: string): Town | undefined {
  const query = normalize(address).replace(/ (usa?|united states)$/, '');
  const zipCode = /\b\d{5}$/.exec(query)?.[0];
  if (zipCode) return findTownByZip(zipCode);
  return towns.find(([name, state]) =>
    [normalize(name), normalize(`${name} ${state}`)].includes(query),
  );
}

export const findCountryByName = (address: string): Country | undefined =>
  [...countries, ...territories].find(([name]) => normalize(name) === normalize(address));

const maxDistance = 5; // degrees

/** Finds the town nearest to a position. Returns undefined abroad or at sea, where none is near. */
export function findTownNear(latitude: number, longitude: number): Town | undefined {
  const longitudeScale = Math.cos((latitude * Math.PI) / 180);
  const distance = ([, , , townLatitude, townLongitude]: Town) =>
    Math.hypot(townLatitude - latitude, (townLongitude - longitude) * longitudeScale);
  const town = findClosest(towns, distance);
  return town && distance(town) <= maxDistance ? town : undefined;
}
