import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { Form } from '#/components/fields/Form';
import { FooterButton } from '#/components/layout/FooterButton';
import { useKeyboardShown } from '#/components/layout/useKeyboardShown';
import { Text } from '#/components/Text';
import { useApp } from '#/core/appContext';
import { announce } from '#/core/changes';
import { useDraft } from '#/core/draft';
import { notify } from '#/core/notify';
import { isOn } from '#/core/read';
import { useDispatch } from '#/core/store';
import { useLoad } from '#/core/useLoad';
import {
  forgetUnsent,
  PostingAs,
  publish,
  SelectImages,
  SelectVideos,
  unsentOf,
} from '#/features/feed/widgets';
import { getListingFee } from '../requests/listings';
import { type Choice, enter, isComplete, type ListingDescription, partsOf, startOf } from './entries';
import { ListingField } from './ListingField';
import { Terms } from './Terms';

/** The keys of what forms keep while their marketplace is open begin so. */
export const LISTING_DRAFTS = 'listing/';

interface Props {
  form: ListingDescription;
  /** Whose marketplace the listing goes to. */
  businessId: number | string;
  /** Whose fee applies. */
  appId: number | string;
  /** The new listing shows once its fee is paid. */
  onUnpaid: (listing: unknown) => void;
  onClose: () => void;
}

/** Offers something. It closes when the listing goes up; after a failure it opens with what it held. */
export function ListingForm({ form, businessId, appId, onUnpaid, onClose }: Props) {
  const dispatch = useDispatch();
  const { account, selectedCountry, token } = useApp();
  const key = `${LISTING_DRAFTS}${form.title}`;
  const [start] = useState(() => unsentOf(key, startOf(form)));
  const { values: entries, change } = useDraft(form.outlivesClosing ? key : undefined, start);
  const fee = useLoad(() => dispatch(getListingFee(appId, token)), appId);
  const [isReadingTerms, setReadingTerms] = useState(false);

  const hasFee = !form.isFree && !entries.business && !isOn(account?.premium_member);
  const sum = fee.data ? `${selectedCountry?.currency_symbol ?? ''} ${fee.data} ` : '';
  const payLabel = hasFee ? `PAY ${sum}to LIST MY AD` : 'Submit FREE Premium Listing';
  const onEnter = (name: string, value: string | Choice[]) => change(enter(form, entries, name, value));

  const close = () => {
    forgetUnsent(start);
    onClose();
  };

  async function submit() {
    close();
    const fields = partsOf(form, entries, { business_id: businessId, user_id: account?.id ?? 0 });
    const { address: path } = form;
    const answer = await dispatch(publish({ path, form: key, entries, fields, media: entries.media }, token));
    if (!answer) return;
    await dispatch(announce(['feed']));
    if (hasFee) onUnpaid(answer.data);
    else notify.alert('Success', answer.message);
  }

  return (
    <ModalScreen
      visible
      onClose={close}
      title={form.title}
      footer={
        <ListingFooter
          label={form.terms ? 'NEXT' : payLabel}
          disabled={!isComplete(form, entries)}
          onPress={form.terms ? () => setReadingTerms(true) : submit}
        />
      }
    >
      <ScrollView contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
        <PostingAs business={entries.business} onChange={business => change({ business })} />
        {/* Return doesn't send it: a price is looked at first. */}
        <Form onSubmit={() => {}}>
          {form.fields.map(field =>
            field.kind === 'media' ? (
              <View key="media" style={styles.media}>
                <SelectImages
                  label="ADD YOUR IMAGES"
                  selectedImages={entries.media}
                  onChangeSelectedImages={media => change({ media })}
                />
                <SelectVideos
                  label="ADD YOUR VIDEOS"
                  selectedVideos={entries.media}
                  onChangeselectedVideos={media => change({ media })}
                />
              </View>
            ) : (
              <ListingField
                key={field.kind === 'row' ? field.label : field.name}
                form={form}
                field={field}
                entries={entries}
                onEnter={onEnter}
              />
            ),
          )}
        </Form>
      </ScrollView>
      {form.terms && isReadingTerms && (
        <Terms
          terms={form.terms}
          accepted={entries.texts.accepted ?? ''}
          onAccept={accepted => onEnter('accepted', accepted)}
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
