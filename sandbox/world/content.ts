import { seed } from '../seed';
import type { OptionListName } from '../seed/types';

/** An option as the services return it. Options never change, so they aren't part of the saved world. */
interface Option {
  _id: string;
  code: string;
  text: string;
  displayOrder: number;
  numberOfUsers?: number;
  subtext?: string;
  imageUrl?: string;
  image?: { url: string };
}

const listNames = Object.keys(seed.options) as OptionListName[];

const allOptions = Object.fromEntries(
  listNames.map((name) => [
    name,
    seed.options[name].map(({ picture, isRetired: _, ...option }, index): Option => {
      const url = picture && `/files/${picture}`;
      return {
        _id: `${name}-${option.code}`,
        displayOrder: (index + 1) * 10,
        ...option,
        ...(url && { imageUrl: url, image: { url } }),
      };
    }),
  ]),
) as Record<OptionListName, Option[]>;

/** The options that members can choose. Retired ones remain valid in existing answers. */
export const optionLists = Object.fromEntries(
  listNames.map((name) => [
    name,
    allOptions[name].filter((_, index) => !seed.options[name][index]?.isRetired),
  ]),
) as typeof allOptions;

export const findOption = (list: OptionListName, code: string): Option | undefined =>
  allOptions[list].find((option) => option.code === code);
