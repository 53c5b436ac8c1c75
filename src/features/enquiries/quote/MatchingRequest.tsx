import { StyleSheet, View } from 'react-native';
import { SelectField } from '#/components/fields/SelectField';
import { SelectMultipleInput } from '#/components/fields/SelectMultipleInput';
import { toggled } from '#/components/fields/useSelection';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { TryAgain } from '#/components/waiting/TryAgain';
import { useDispatch } from '#/core/data/store';
import { getKeywordTags } from '#/core/data/tagLists';
import { useLoad } from '#/core/data/useLoad';
import { useDraft } from '#/core/forms/draft';
import { router } from '#/core/navigation/router';
import type { KeywordTag, Suburb, Town } from '#/core/platform/records';
import { useApp } from '#/core/user/appContext';
import { getLocationTags } from '#/features/directory';
import { CategoryStrip } from '#/features/shop/widgets';
import type { PickerBusiness, QuoteBidCategory } from '../records';
import { getQuoteBidInitiate, postQuoteBid } from '../slices/quoteBidVelmo';
import { RequestScreen } from './RequestScreen';

interface Choice {
  category: QuoteBidCategory | null;
  parts: QuoteBidCategory['categorysubs'];
  towns: Town[];
  suburbs: Suburb[];
  tags: KeywordTag[];
  businesses: PickerBusiness[];
}

const nothing: Choice = { category: null, parts: [], towns: [], suburbs: [], tags: [], businesses: [] };

const idsOf = (records: { id: number }[]) => records.map(({ id }) => id);

/** A request to all matching businesses, or to a selection of them. */
export function MatchingRequest() {
  const dispatch = useDispatch();
  const { account, token } = useApp();
  const catalogue = useLoad(() => dispatch(getQuoteBidInitiate()));
  const keywords = useLoad(() => dispatch(getKeywordTags(token)));
  const places = useLoad(() => dispatch(getLocationTags(token)));
  const { values: choice, change: choose, clear } = useDraft('request/choice', nothing);
  const { category, parts, towns, suburbs, tags, businesses } = choice;

  const filter = {
    listing_cats: category ? [category.id] : [],
    tags: idsOf(tags),
    location_id: idsOf(towns),
  };
  const hasChoice = Boolean(category) || tags.length > 0 || towns.length > 0;
  const isMissing = [keywords, places].filter(({ status }) => status === 'failed');
  const suburbsOffered = towns.flatMap(town => town.suburbs ?? []);

  return (
    <RequestScreen
      addressee={{ kind: 'matching', hasChoice }}
      to={{ user_id: account?.id, ...filter, business_ids: idsOf(businesses), message: '' }}
      post={request => dispatch(postQuoteBid(request, undefined, token))}
      onClear={clear}
      intro={
        <>
          <Text style={styles.title}>CHOOSE A CATEGORY</Text>
          <View style={styles.band}>
            <Loaded record={catalogue}>
              {({ rows }) => (
                <CategoryStrip
                  categories={rows.map(({ id, name, image_url }) => ({ id, description: name, image_url }))}
                  selectedId={category?.id ?? 0}
                  onSelect={id => {
                    const chosen = rows.find(row => row.id === id) ?? null;
                    // A tap on the category that is already chosen doesn't clear its parts and businesses.
                    if (id !== category?.id) choose({ category: chosen, parts: [], businesses: [] });
                  }}
                />
              )}
            </Loaded>
          </View>
          <Text style={styles.title}>GENERAL DETAILS</Text>
          <Parts
            offered={category?.categorysubs ?? []}
            chosen={parts}
            onChange={chosen => choose({ parts: chosen })}
          />
        </>
      }
      choices={
        <>
          {isMissing.length > 0 && <TryAgain onPress={() => isMissing.forEach(list => void list.reload())} />}
          {keywords.data && keywords.data.rows.length > 0 && (
            <SelectMultipleInput
              label="ADD TAGS"
              items={keywords.data.rows}
              selectedItems={tags}
              onChangeSelectedItem={chosen => choose({ tags: chosen, businesses: [] })}
            />
          )}
          {places.data && places.data.rows.length > 0 && (
            <SelectMultipleInput
              label="SELECT TOWN"
              items={places.data.rows}
              selectedItems={towns}
              onChangeSelectedItem={chosen => choose({ towns: chosen, suburbs: [], businesses: [] })}
            />
          )}
          {suburbsOffered.length > 0 && (
            <SelectMultipleInput
              label="ADD SUBURB"
              items={suburbsOffered}
              selectedItems={suburbs}
              onChangeSelectedItem={chosen => choose({ suburbs: chosen })}
            />
          )}
          {hasChoice && (
            <SelectField
              label="SELECT BUSINESS"
              text={businesses.map(({ name }) => name).join(', ')}
              placeholder="Businesses"
              onPress={() =>
                router.open('selectBusinesses', {
                  ...filter,
                  selectedBusinesses: businesses,
                  handleSelectedBusiness: picked => choose({ businesses: picked }),
                })
              }
            />
          )}
        </>
      }
    />
  );
}

interface PartsProps {
  offered: Choice['parts'];
  chosen: Choice['parts'];
  onChange: (chosen: Choice['parts']) => void;
}

/** The subcategories of a category. The user can choose any number of them. */
function Parts({ offered, chosen, onChange }: PartsProps) {
  const { color_main_hex } = useApp().business;
  if (!offered.length) return null;
  return (
    <View style={styles.parts}>
      {offered.map(part => {
        const isChosen = chosen.some(({ id }) => id === part.id);
        return (
          <Touchable
            key={part.id}
            role="checkbox"
            aria-checked={isChosen}
            onPress={() => onChange(toggled(part)(chosen))}
            style={[
              styles.part,
              isChosen && { borderColor: color_main_hex, backgroundColor: color_main_hex },
            ]}
          >
            <Text style={[styles.partName, isChosen && styles.chosen]}>{part.description}</Text>
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  title: { ...CommonStyles.heeboBold, marginTop: 16, marginBottom: 8, paddingHorizontal: 20, fontSize: 14 },
  band: { minHeight: 90, justifyContent: 'center', backgroundColor: Colors.WHITE },
  parts: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingHorizontal: 20 },
  part: {
    // Lets a long name wrap. Wider than the form, it would make the whole form scroll sideways.
    maxWidth: '100%',
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderWidth: 1,
    borderRadius: 22,
    borderColor: Colors.BLACK,
  },
  partName: { fontSize: 14 },
  chosen: { color: Colors.WHITE },
});
