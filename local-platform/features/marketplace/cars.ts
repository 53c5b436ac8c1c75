const models: Record<string, string> = {
  Ford: 'Bantam, EcoSport, Everest, Fiesta, Figo, Focus, Kuga, Mustang, Ranger, Transit',
  Isuzu: 'D-Max, KB, MU-X, N-Series',
  Nissan: 'Almera, Hardbody, Juke, Magnite, Navara, NP200, Patrol, Qashqai, X-Trail',
  Suzuki: 'Baleno, Celerio, Ertiga, Jimny, S-Presso, Swift, Vitara',
  Toyota: `4Runner, Agya, Alphard, Aurion, Auris, Avalon, Avanza, Avensis, Aygo, Blizzard, Camry, Carina, Celica,
    Century, C-HR, Chaser, Coaster, Condor, Corolla, Corolla Cross, Corolla Quest, Corona, Cressida, Crown, Dyna,
    Echo, Etios, FJ Cruiser, Fortuner, Harrier, Hiace, Highlander, Hilux, Innova, Ipsum, Land Cruiser 70,
    Land Cruiser 200, Land Cruiser 300, Land Cruiser Prado, Mark II, Mirai, MR2, Noah, Passo, Picnic, Premio, Previa,
    Prius, Probox, Quantum, RAV4, Rumion, Run-X, Rush, Starlet, Supra, Tazz, Urban Cruiser, Vitz, Yaris`,
  Volkswagen: 'Amarok, Caddy, Golf, Jetta, Kombi, Passat, Polo, Polo Vivo, T-Cross, Tiguan, Touareg',
  // A make without models.
  'Built at home': '',
};

const numbered = (names: string[], first: number) =>
  names.filter(Boolean).map((name, index) => ({ id: first + index, name: name.trim() }));

export const carMakes = numbered(Object.keys(models), 1);

export const carTypes = numbered(
  [
    'Bakkie',
    'Bus',
    'Convertible',
    'Hatchback',
    'Motorcycle',
    'Sedan',
    'Station wagon',
    'SUV',
    'Trailer',
    'Truck',
  ],
  41,
);

export const carModels = (make: number) =>
  numbered((models[carMakes.find(({ id }) => id === make)?.name ?? ''] ?? '').split(','), make * 100);
