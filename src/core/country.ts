import countries from './countries.json';

export interface Country {
  name: string;
  /** Two letters in lower case. */
  iso2: string;
  /** Digits without "+". */
  dialCode: string;
  /** The order among countries that share a dialling code; absent for the main one. */
  priority?: number;
  /** The first digits that tell this country's numbers from those of the main one. */
  areaCodes?: string[];
}

/** The countries of the world by name. The table is of some weight: import it where a country is chosen, not at the start. */
export default {
  getAll: (): Country[] => countries,

  getCountryDataByCode: (code: string): Country | undefined =>
    countries.find(({ iso2 }) => iso2 === code.toLowerCase()),

  /** The first by name, where several share the code. */
  getCountryDataByDialCode: (text: string): Country | undefined =>
    countries.find(({ dialCode }) => dialCode === text.replace('+', '')),
};
