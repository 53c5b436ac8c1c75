import builtIn from './countries.json';

export interface Country {
  name: string;
  /** Two letters in lower case. */
  iso2: string;
  /** Digits without "+". */
  dialCode: string;
  /** The order among countries that share a dial code; absent for the main one. */
  priority?: number;
  /** The digits after a shared dial code that mark this country's numbers. */
  areaCodes?: string[];
}

const byName = (a: Country, b: Country) => Number(a.name > b.name) - Number(a.name < b.name);

class Countries {
  private countriesData: Country[] | null = null;
  private countries: Country[] | undefined;
  private readonly countryCodes: Record<string, string[]> = {};

  /** All countries, sorted by name. They are sorted only once. */
  getAll(): Country[] {
    this.countries ??= [...(this.countriesData ?? builtIn)].sort(byName);
    return this.countries;
  }

  getCountryDataByCode(code: string): Country | undefined {
    return this.getAll().find(({ iso2 }) => iso2.toLowerCase() === code.toLowerCase());
  }

  /** If several countries share the code, the first one by name. */
  getCountryDataByDialCode(text: string): Country | undefined {
    return this.getAll().find(({ dialCode }) => dialCode === text.replace('+', ''));
  }

  /** The two-letter country codes for each dial code, the main country first. */
  getCountryCodes(): Record<string, string[]> {
    if (Object.keys(this.countryCodes).length) return this.countryCodes;
    for (const { iso2, dialCode, priority, areaCodes = [] } of this.getAll()) {
      this.addCountryCode(iso2, dialCode, priority);
      for (const areaCode of areaCodes) this.addCountryCode(iso2, dialCode + areaCode);
    }
    return this.countryCodes;
  }

  addCountryCode(iso2: string, dialCode: string, priority = 0): void {
    this.countryCodes[dialCode] ??= [];
    this.countryCodes[dialCode][priority] = iso2;
  }

  /** Replaces the built-in table. It has no effect after the first call of `getAll`. */
  setCustomCountriesData(countries: Country[]): void {
    this.countriesData = countries;
  }
}

const instance = new Countries();
export const getInstance = (): Countries => instance;

/** The countries of the world. The table is large: import it where a country is chosen, not at the start. */
export default instance;
