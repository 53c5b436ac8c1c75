import { defineOperation } from '#/core/data/operation';
import { defineSlice } from '#/core/data/slice';
import { api, type Token } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { listOf, textOf } from '#/core/platform/read';
import type { AvailableGames, Game } from '../records';

const readGame = ({ type, name, game_link }: Game): Game => ({
  type: textOf(type),
  name: textOf(name),
  game_link: textOf(game_link),
});

export const getAvailableGames = defineOperation({
  type: 'GET_AVAILABLE_GAMES',
  request: (token: Token, businessId: number) => api.get(path`/api/workvelmo/win/${businessId}`, token),
  pick: ({ data }: { data: AvailableGames }): AvailableGames => ({
    daily_game: textOf(data.daily_game),
    // A game without a link can't be played.
    my_games: listOf(data.my_games)
      .map(readGame)
      .filter(({ game_link }) => game_link),
  }),
});

export const WinMenuReducer = defineSlice()
  // `availableGamesList` is null during a reload.
  .follow(getAvailableGames, {
    loading: 'isAvailableGamesLoading',
    error: 'availableGamesListError',
    result: 'availableGamesList',
    startsEmpty: true,
  });
