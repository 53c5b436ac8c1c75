import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { Form } from '#/components/fields/Form';
import { FooterButton } from '#/components/layout/FooterButton';
import { useKeyboardShown } from '#/components/layout/useKeyboardShown';
import { Text } from '#/components/Text';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useDraft } from '#/core/forms/draft';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { isPremiumAccount } from '#/core/user/membership';
import {
  type ChangeMedia,
  PostingAs,
  publish,
  SelectImages,
  SelectVideos,
  waitingFor,
} from '#/features/feed/widgets';
import { getListingFee } from '../requests/listings';
import {
  type Choice,
  enter,
  isComplete,
  isUnused,
  type ListingDescription,
  partsOf,
  startOf,
} from './entries';
import { ListingField } from './ListingField';
import { Terms } from './Terms';

interface Props {
  form: ListingDescription;
  /** The business whose marketplace gets the listing. */
  businessId: number | string;
  /** The app whose listing fee applies. */
  appId: number | string;
  /** Gets the id of the new listing if others see the listing only after its fee is paid. */
  onUnpaid: (listing: unknown) => void;
  onClose: () => void;
}

/** The form for a new listing. Its entries are kept as a draft until the listing is published. */
export function ListingForm({ form, businessId, appId, onUnpaid, onClose }: Props) {
  const dispatch = useDispatch();
  const { account, selectedCountry, token } = useApp();
  const draft = `listing/${form.title}`;
  const { values: entries, change, clear } = useDraft(draft, startOf(form), isUnused(form));
  const fee = useLoad(() => dispatch(getListingFee(appId, token)), appId);
  const [isReadingTerms, setReadingTerms] = useState(false);
  /** What the user has typed to accept the terms. Not part of the draft, because each listing asks again. */
  const [accepted, accept] = useState('');

  const hasFee = !form.isFree && !entries.business && !isPremiumAccount(account, true);
  const sum = fee.data ? `${selectedCountry?.currency_symbol ?? ''} ${fee.data} ` : '';
  const payLabel = hasFee ? `PAY ${sum}to LIST MY AD` : 'Submit FREE Premium Listing';
  const [empty, setEmpty] = useState<string[]>([]);
  const onList = (name: string, isEmpty: boolean) =>
    setEmpty(names => {
      if (names.includes(name) === isEmpty) return names;
      return isEmpty ? [...names, name] : names.filter(other => other !== name);
    });
  const onEnter = (name: string, value: string | Choice[]) => change(enter(form, entries, name, value));

  const changeMedia: ChangeMedia = changeList => change(({ media }) => ({ media: changeList(media) }));
  const waiting = waitingFor(entries.media);

  async function submit() {
    clear();
    onClose();
    const fields = partsOf(form, entries, { business_id: businessId, user_id: account?.id ?? 0 });
    const { address: path } = form;
    const response = await dispatch(publish({ path, draft, entries, fields, media: entries.media }, token));
    if (!response) return;
    if (hasFee) onUnpaid(response.data);
    else notify.alert('Success', response.message);
  }

  return (
    <ModalScreen
      visible
      onClose={onClose}
      title={form.title}
      footer={
        <ListingFooter
          label={waiting ?? (form.terms ? 'NEXT' : payLabel)}
          disabled={Boolean(waiting) || !isComplete(form, entries, empty)}
          onPress={form.terms ? () => setReadingTerms(true) : submit}
        />
      }
    >
      <ScrollView contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
        <PostingAs business={entries.business} onChange={business => change({ business })} />
        {/* The Return key doesn't submit, so that the user can check the price first. */}
        <Form>
          {form.fields.map(field =>
            field.kind === 'media' ? (
              <View key="media" style={styles.media}>
                <SelectImages
                  label="ADD YOUR IMAGES"
                  selectedImages={entries.media}
                  onChangeSelectedImages={changeMedia}
                />
                <SelectVideos
                  label="ADD YOUR VIDEOS"
                  selectedVideos={entries.media}
                  onChangeselectedVideos={changeMedia}
                />
              </View>
            ) : (
              <ListingField
                key={field.kind === 'row' ? field.label : field.name}
                form={form}
                field={field}
                entries={entries}
                onEnter={onEnter}
                onList={onList}
              />
            ),
          )}
        </Form>
      </ScrollView>
      {form.terms && isReadingTerms && (
        <Terms
          terms={form.terms}
          accepted={accepted}
          onAccept={accept}
          onContinue={submit}
          onClose={() => setReadingTerms(false)}
        />
      )}
    </ModalScreen>
  );
}

function ListingFooter(button: { label: string; disabled: boolean; onPress: () => void }) {
  const isTyping = useKeyboardShown();
  if (isTyping) return null;
  return (
    <>
      <Text style={styles.note}>Your ad will be shown for 32 days</Text>
      <FooterButton {...button} />
    </>
  );
}

const styles = StyleSheet.create({
  body: { padding: 16, gap: 20 },
  media: { gap: 20 },
  note: { padding: 6, fontSize: 13, textAlign: 'center', backgroundColor: '#FFE95A' },
});
