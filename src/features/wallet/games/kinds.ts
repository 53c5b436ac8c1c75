import LoaderPinwheel from 'lucide-react-native/icons/loader-pinwheel';
import Ticket from 'lucide-react-native/icons/ticket';
import type { Game } from '../records';

/** The kinds of games that this version of the app knows. Other games are ignored. */
export const gameKinds = {
  SCRATCH: { name: 'Scratch', icon: Ticket, color: '#B3541E' },
  SPIN: { name: 'Spin', icon: LoaderPinwheel, color: '#6B3FA0' },
} as const;
export type GameKind = keyof typeof gameKinds;

export const gamesOf = (games: Game[], kind: GameKind): Game[] => games.filter(({ type }) => type === kind);
