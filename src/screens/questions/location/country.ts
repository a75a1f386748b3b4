/*
 * Types shared by the country inputs and the page that shows them.
 */
import type { ProfileOption } from '@/store';

export type Country = { code: string; name: string };

export type CountryFieldProps = {
  country: Country;
  countries: readonly ProfileOption[];
  error?: string;
  onChange: (country: Country) => void;
};
