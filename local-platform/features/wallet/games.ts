/*
 * Runs small games of chance that pay out coins. A signed-in user asks for the waiting games and
 * gets links; the page behind a link needs no sign-in and finds its game by the key alone. Opening
 * the page changes nothing, while posting its form marks the game as played and credits the owner.
 * Games stay in the state after they are played, so an old link still shows a result.
 */
import { randomBytes, randomInt } from 'node:crypto';
import { html } from 'hono/html';
import { demoUsers } from '../../demoUsers';
import { page } from '../../pages';
import type { Feature, PlatformState } from '../../platform';
import { address, refuse } from '../../responses';
import { wallClock } from '../../wallClock';
import { addCoins } from './wallet';

interface Game {
  /** Part of the page's address. It identifies the game, since the page has neither cookies nor a token. */
  key: string;
  user_id: number;
  type: 'SCRATCH' | 'SPIN' | 'DAILY';
  name: string;
  /** In coins. */
  prize: number;
  /** The day of a daily game. */
  day?: string;
  isPlayed: boolean;
}

declare module '../../platform' {
  interface PlatformState {
    /** Games of all users, also those that were played. */
    games: Game[];
  }
}

const rules = {
  SCRATCH: { ask: 'There is a prize below the silver field.', play: 'Scratch' },
  SPIN: { ask: 'Where will the wheel stop?', play: 'Spin' },
  DAILY: { ask: 'Which way does the tide turn today?', play: 'Try my luck' },
};

const { selma } = demoUsers;
const today = () => wallClock(Date.now()).slice(0, 10);

type Seed = Pick<Game, 'user_id' | 'type' | 'name' | 'day'>;
/**
 * The prize is drawn here and not when the game is played, so it is fixed before the user sees the
 * page. The upper bound of `randomInt` is exclusive, which makes it 1 to 10 coins.
 */
const newGame = (seed: Seed): Game => ({
  ...seed,
  key: randomBytes(32).toString('base64url'),
  prize: randomInt(1, 11),
  isPlayed: false,
});

export const games: Feature = platform => {
  platform.seed('games', () => [
    ...['Bakery am Markt', 'Kalahari Tours', 'Desert gold', 'Thank you for paying by phone'].map(name =>
      newGame({ user_id: selma.id, type: 'SCRATCH', name }),
    ),
    ...['Wheel of Windhoek', 'Wheel of the coast'].map(name =>
      newGame({ user_id: selma.id, type: 'SPIN', name }),
    ),
  ]);

  platform.get('/api/workvelmo/win/:business', request => {
    // The number isn't used any further, as games belong to a user and not to a business.
    request.number('business');
    const { state } = platform;
    // This can add a game to the state although the request is a GET. Asking again on the same day
    // finds that game and adds no second one.
    const daily = dailyGame(state, request.user.id);
    const waiting = state.games.filter(
      ({ user_id, type, isPlayed }) => user_id === request.user.id && type !== 'DAILY' && !isPlayed,
    );
    return {
      data: {
        daily_game: daily.isPlayed ? null : linkTo(daily),
        my_games: waiting.map(game => ({ type: game.type, name: game.name, game_link: linkTo(game) })),
      },
    };
  });

  platform.get('/win/:key', { auth: false }, ({ params }) => {
    const game = gameOf(platform.state, params.key);
    if (game.isPlayed) return page(game.name, html`<p>This game is played. You can close this page.</p>`);
    const { ask, play } = rules[game.type];
    // The form has no action, so the browser posts it to the address of the page itself, which is
    // the route below.
    return page(game.name, html`<p>${ask}</p><form method="post"><button>${play}</button></form>`);
  });

  platform.post('/win/:key', { auth: false }, ({ params }) => {
    const game = gameOf(platform.state, params.key);
    if (!game.isPlayed) {
      // Set before the coins are added, so that a second post of the form skips this block. It
      // shows the same prize again but pays nothing.
      game.isPlayed = true;
      // The coins go to the owner stored in the game, since nobody is signed in on this page.
      addCoins(platform.state, game.user_id, game.prize, game.name);
    }
    return page(game.name, html`<h2>You have won ${game.prize} Querl$!</h2><p>You can close this page.</p>`);
  });
};

const linkTo = ({ key }: Game) => address(`/win/${key}`);

/** The user's game for today. It is created if there is none. */
function dailyGame(state: PlatformState, user_id: number): Game {
  const day = today();
  // Only daily games have a `day`, so no other type can match. An unplayed game of an earlier day
  // is no longer listed, but its link still works.
  const held = state.games.find(game => game.user_id === user_id && game.day === day);
  if (held) return held;
  const game = newGame({ user_id, type: 'DAILY', name: 'Lucktide', day });
  state.games.push(game);
  return game;
}

function gameOf({ games }: PlatformState, key: string): Game {
  const game = games.find(other => other.key === key);
  if (!game) throw refuse(404, 'There is no such game.');
  return game;
}

/** Premium members get a scratch game for each payment. */
export function addScratchGame(state: PlatformState, user_id: number) {
  // Membership isn't checked here; that is up to the caller.
  state.games.push(newGame({ user_id, type: 'SCRATCH', name: 'Thank you for your payment' }));
}
