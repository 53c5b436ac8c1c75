import builtIn from './countries.json';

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

const byName = (a: Country, b: Country) => Number(a.name > b.name) - Number(a.name < b.name);

class Countries {
  private countriesData: Country[] | null = null;
  private countries: Country[] | undefined;
  private readonly countryCodes: Record<string, string[]> = {};

  /** Sorted by name, once. */
  getAll(): Country[] {
    this.countries ??= [...(this.countriesData ?? builtIn)].sort(byName);
    return this.countries;
  }

  getCountryDataByCode(code: string): Country | undefined {
    return this.getAll().find(({ iso2 }) => iso2.toLowerCase() === code.toLowerCase());
  }

  /** The first by name, where several share the code. */
  getCountryDataByDialCode(text: string): Country | undefined {
    return this.getAll().find(({ dialCode }) => dialCode === text.replace('+', ''));
  }

  /** The two-letter codes behind each dialling code, the main country first. */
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

  /** Takes the place of the built-in table, if it comes before the first look at the list. */
  setCustomCountriesData(countries: Country[]): void {
    this.countriesData = countries;
  }
}

const instance = new Countries();
export const getInstance = (): Countries => instance;

/** The countries of the world. The table is of some weight: import it where a country is chosen, not at the start. */
export default instance;
