import type { Place } from '../world/types';
import { towns, zipRegions } from './towns';
import type { Town } from './towns';

function closest(among: Town[], distance: (town: Town) => number): Town | undefined {
  let best: Town | undefined;
  for (const town of among) if (!best || distance(town) < distance(best)) best = town;
  return best;
}

/** The place of a ZIP code: neighbouring codes lie near each other, so the next town listed stands for all around it. */
export function placeOfZip(zipCode: string): Place | undefined {
  if (!/^\d{5}$/.test(zipCode)) return undefined;
  const region = Math.floor(Number(zipCode) / 100);
  const state = zipRegions.find(([from, to]) => from <= region && region <= to)?.[2];
  const town = closest(
    towns.filter((one) => one[1] === state),
    (one) => Math.abs(Number(one[2]) - Number(zipCode)),
  );
  return town && { town: town[0], state: town[1], countryCode: 'US', zipCode };
}

const reach = 5; // degrees

/** The town listed next to a position, unless that lies abroad or at sea. */
export function townAt(latitude: number, longitude: number): Town | undefined {
  const shrink = Math.cos((latitude * Math.PI) / 180);
  const distance = ([, , , north, east]: Town) =>
    Math.hypot(north - latitude, (east - longitude) * shrink);
  const town = closest(towns, distance);
  return town && distance(town) <= reach ? town : undefined;
}
