import { StyleSheet } from 'react-native';
import { useSearch } from '#/components/fields/useSearch';
import { FooterClose } from '#/components/layout/FooterClose';
import { Screen } from '#/components/layout/Screen';
import { PagedList } from '#/components/lists/PagedList';
import { CardsWaiting } from '#/components/waiting/CardsWaiting';
import { useReloadOnChange } from '#/core/data/changes';
import { usePager, withFilteredRows } from '#/core/data/pager';
import { useDispatch, useSlice } from '#/core/data/store';
import { useApp } from '#/core/user/appContext';
import { useChatStart } from '#/features/inbox';
import { BusinessCard } from '../BusinessCard';
import { isNamed } from '../filter/rules';
import { BelowMap } from '../map/BelowMap';
import { useBusinessMap } from '../map/useBusinessMap';
import { getItineraryList } from '../slices/myItinerary';

/** The user's favourite businesses. */
export default function MyItineraryContainer() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const favorites = usePager(null, () => dispatch(getItineraryList(token)));
  useReloadOnChange(['favorites'], favorites.refresh);
  const { hearts } = useSlice('listing');
  const businesses = favorites.rows.filter(({ id }) => hearts[id]?.isOn !== false);
  const { search, button, field } = useSearch();
  const [startChat, isStarting] = useChatStart({ defaultText: 'Hi' });
  const { map, toggle, popUp, showOne } = useBusinessMap({ businesses });

  const frame = { title: 'My Itinerary', footer: <FooterClose /> };
  return (
    <>
      <BelowMap
        map={
          map && (
            <Screen {...frame}>
              {map}
              {toggle}
            </Screen>
          )
        }
      >
        <Screen {...frame} action={button} isBusy={isStarting}>
          {field}
          <PagedList
            pager={withFilteredRows(
              favorites,
              businesses.filter(({ name }) => isNamed(name, search)),
              search,
            )}
            empty="No itinerary found"
            contentStyle={styles.list}
            waiting={<CardsWaiting />}
            renderRow={business => (
              <BusinessCard
                business={business}
                hasBadge={false}
                noAddress="No address"
                onMap={() => showOne(business)}
                onChat={() => startChat({ business: business.id })}
              />
            )}
          />
          {toggle}
        </Screen>
      </BelowMap>
      {popUp}
    </>
  );
}

const styles = StyleSheet.create({
  // Room for the map button, which floats over the end of the list.
  list: { paddingBottom: 80 },
});
