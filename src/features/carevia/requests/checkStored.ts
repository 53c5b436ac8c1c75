import { type Dispatch, defineOperation } from '#/core/data/operation';
import type { Body } from '#/core/platform/http';
import type { Path } from '#/core/platform/path';
import { service } from './service';

const readPage = defineOperation({
  type: 'CAREVIA/CHECK_STORED',
  request: (page: Path, _isDone: (data: Body) => boolean) => service.get(page),
  pick: ({ data }, _page, isDone) => isDone(data),
  notice: 'none',
});

/** For `isDone`, after a lost response: loads `page` and checks whether the change was made. */
export const checkStored = (page: Path, isDone: (data: Body) => boolean) => async (dispatch: Dispatch) => {
  const outcome = await dispatch(readPage(page, isDone));
  return outcome.kind === 'ok' && outcome.data;
};
