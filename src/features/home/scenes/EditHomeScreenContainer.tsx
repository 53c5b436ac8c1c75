import ArrowRight from 'lucide-react-native/icons/arrow-right';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSearch } from '#/components/fields/useSearch';
import { Screen } from '#/components/layout/Screen';
import { PagedList } from '#/components/lists/PagedList';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useReloadOnChange } from '#/core/data/changes';
import { usePager } from '#/core/data/pager';
import { useDispatch, useSlice } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { router, type SceneParams } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { sameId } from '#/core/platform/read';
import { useApp } from '#/core/user/appContext';
import type { NavigationGroup } from '../records';
import { getNavigationFromSelectedGroup, getNavigationGroup } from '../slices/editHomeScreen';
import { GroupRow } from '../tiles/GroupRow';
import { TileEditor } from '../tiles/TileEditor';

/** Lets the user choose what the home screen shows. */
export default function EditHomeScreenContainer({ reloadScreen }: SceneParams['editHomeScreen']) {
  const dispatch = useDispatch();
  const { token } = useApp();
  const { currentNavGroup } = useSlice('editHomeScreen');
  const isStillHere = useStillHere();
  const [isEditing, setEditing] = useState(false);
  const { search, button, field } = useSearch();
  /** The id of the tapped group, which gets its check mark before the platform has responded. */
  const [tapped, setTapped] = useState<number | null>(null);
  const pager = usePager(1, page => dispatch(getNavigationGroup(search, page, token)), search);
  useReloadOnChange(['home'], pager.refresh);

  const [setHome, isSetting] = useSubmit(async ({ id }: NavigationGroup) => {
    setTapped(id);
    const outcome = await dispatch(getNavigationFromSelectedGroup(id, token));
    if (outcome.kind !== 'ok') return setTapped(null);
    if (!outcome.data.data || !isStillHere()) return;
    reloadScreen?.();
    router.pop();
  });

  if (isEditing) return <TileEditor onSaved={() => setEditing(false)} />;
  return (
    <Screen title="Switch" isBusy={isSetting} action={button}>
      {field}
      <PagedList
        pager={pager}
        empty="No navigation group found"
        header={
          <>
            <CountryRow />
            <Text style={styles.hint}>Tap a screen to set it as your new Home.</Text>
          </>
        }
        renderRow={group => (
          <GroupRow
            group={group}
            isHome={sameId(group.id, tapped ?? currentNavGroup?.id)}
            onSet={() => setHome(group)}
            onEdit={() => setEditing(true)}
          />
        )}
      />
    </Screen>
  );
}

function CountryRow() {
  const { userAccountStatus, business } = useApp();
  return (
    <Touchable
      aria-label="Switch your country"
      onPress={() => router.open('chooseCountry')}
      style={styles.country}
    >
      <Picture source={userAccountStatus?.app_country_image} round={44} />
      <View style={styles.texts}>
        <Text style={styles.label}>SWITCH YOUR COUNTRY</Text>
        <Text style={styles.name}>{userAccountStatus?.app_country_name}</Text>
      </View>
      <View style={[styles.arrow, { backgroundColor: business.color_main_hex }]}>
        <ArrowRight size={18} color={Colors.WHITE} />
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  hint: { paddingHorizontal: 20, paddingVertical: 12, fontSize: 14 },
  country: {
    minHeight: 72,
    paddingHorizontal: 20,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    backgroundColor: Colors.APP_BACKGROUND_LIGHT,
  },
  texts: { flex: 1 },
  label: { ...CommonStyles.heeboMedium, fontSize: 12, letterSpacing: 0.5 },
  name: { fontSize: 16 },
  arrow: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
});
