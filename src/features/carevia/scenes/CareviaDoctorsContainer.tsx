import { Screen } from '#/components/layout/Screen';
import { PagedList } from '#/components/lists/PagedList';
import { usePager } from '#/core/data/pager';
import { useDispatch } from '#/core/data/store';
import type { SceneParams } from '#/core/navigation/router';
import { ProfessionalCard } from '../cards/cards';
import { doctorsPath, getDoctors } from '../requests/consultants';

/** Lists all consultants, those with a specialty, or the results of a search. */
export default function CareviaDoctorsContainer({ searchType, searchParam }: SceneParams['careviaDoctors']) {
  const dispatch = useDispatch();
  const first = doctorsPath(searchType, searchParam);
  const pager = usePager(first, page => dispatch(getDoctors(page)), first.text);
  return (
    <Screen title="Doctor's">
      <PagedList
        pager={pager}
        empty="No doctor's found"
        contentStyle={{ paddingTop: 10, paddingBottom: 10 }}
        renderRow={doctor => <ProfessionalCard item={doctor} />}
      />
    </Screen>
  );
}
