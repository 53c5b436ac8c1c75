import LoaderPinwheel from 'lucide-react-native/icons/loader-pinwheel';
import Ticket from 'lucide-react-native/icons/ticket';
import type { Game } from '../records';

/** The kinds that this version knows. Games of any other are neither counted nor listed. */
export const gameKinds = {
  SCRATCH: { name: 'Scratch', icon: Ticket, color: '#B3541E' },
  SPIN: { name: 'Spin', icon: LoaderPinwheel, color: '#6B3FA0' },
} as const;
export type GameKind = keyof typeof gameKinds;

export const gamesOf = (games: Game[], kind: GameKind): Game[] => games.filter(({ type }) => type === kind);
