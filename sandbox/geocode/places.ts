import type { Place } from '../world/types';
import { towns, zipRegions } from './towns';
import type { Town } from './towns';

function closest(among: Town[], distance: (town: Town) => number): Town | undefined {
  let best: Town | undefined;
  for (const town of among) if (!best || distance(town) < distance(best)) best = town;
  return best;
}

/** Neighbouring ZIP codes lie near each other, so the next town listed stands for all around it. */
export function townOfZip(zipCode: string): Town | undefined {
  if (!/^\d{5}$/.test(zipCode)) return undefined;
  const region = Math.floor(Number(zipCode) / 100);
  const state = zipRegions.find(([from, to]) => from <= region && region <= to)?.[2];
  return closest(
    towns.filter((one) => one[1] === state),
    (one) => Math.abs(Number(one[2]) - Number(zipCode)),
  );
}

export function placeOfZip(zipCode: string): Place | undefined {
  const town = townOfZip(zipCode);
  return town && { town: town[0], state: town[1], countryCode: 'US', zipCode };
}

const plain = (text: string) =>
  text
    .toLowerCase()
    .replace(/[.,\s]+/g, ' ')
    .trim();

/** The town that somebody wrote: "53703", "Madison, WI" or "Madison". */
export function townNamed(address: string): Town | undefined {
  const wanted = plain(address).replace(/ (usa?|united states)$/, '');
  const zipCode = /\b\d{5}$/.exec(wanted)?.[0];
  if (zipCode) return townOfZip(zipCode);
  return towns.find(([name, state]) => [plain(name), plain(`${name} ${state}`)].includes(wanted));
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
