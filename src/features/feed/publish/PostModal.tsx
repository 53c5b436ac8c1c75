import { useImperativeHandle, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { Field } from '#/components/fields/Field';
import { Form } from '#/components/fields/Form';
import { TextField } from '#/components/fields/TextField';
import { FooterButton } from '#/components/layout/FooterButton';
import { wrapForMouse } from '#/components/layout/wrapForMouse';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { Loaded } from '#/components/waiting/Loaded';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useForm } from '#/core/forms/useForm';
import { notify } from '#/core/notices/notify';
import { path } from '#/core/platform/path';
import type { FeedBusiness } from '#/core/platform/records';
import { useApp } from '#/core/user/appContext';
import { getPostCategories } from '../requests/posts';
import type { PickedMedia } from '../requests/upload';
import { type ChangeMedia, waitingFor } from './MediaStrip';
import { PostingAs } from './PostingAs';
import { SelectImages } from './SelectImages';
import { SelectVideos } from './SelectVideos';
import { publish } from './uploads';

interface Props {
  /** The business whose feed gets the post. */
  appId: number | string;
  onClose: () => void;
}

interface Entries {
  business: FeedBusiness | null;
  title: string;
  media: PickedMedia[];
  detail: string;
  /** Category ids in the order in which they were chosen. */
  categories: number[];
}

const nothing: Entries = { business: null, title: '', media: [], detail: '', categories: [] };

const check = ({ detail, categories }: Entries) => ({
  detail: detail ? '' : 'Please enter a post description',
  categories: categories.length ? '' : 'Please select at least 1 category',
});

/** Choosing a business or a category again takes only a tap. */
const isUnused = ({ title, detail, media }: Entries) => !title && !detail && !media.length;

/** The form to write a post. Its entries are kept as a draft until the post is published. */
export function PostModal({ appId, onClose }: Props) {
  const dispatch = useDispatch();
  const { account, token } = useApp();
  // One draft per business, because each business has its own categories.
  const draft = `post/${appId}`;
  const form = useForm(nothing, { check, draft, isUnused });
  const { values, set } = form;
  const categories = useLoad(() => dispatch(getPostCategories(appId, token)), appId);

  const changeMedia: ChangeMedia = change => form.change(({ media }) => ({ media: change(media) }));
  const waiting = waitingFor(values.media);

  const page = useRef<ScrollView>(null);
  const { problem, ref } = form.errorProps('categories');
  // The page scrolls only to text fields by itself, so scroll to the categories here. This takes place one
  // frame later, because the error message below them isn't rendered yet.
  useImperativeHandle(
    ref,
    () => ({ focus: () => requestAnimationFrame(() => page.current?.scrollToEnd()) }),
    [],
  );

  async function submit() {
    if (waiting || !form.validate()) return;
    form.clear();
    onClose();
    const { business, title, detail, media } = values;
    const response = await dispatch(
      publish(
        {
          path: path`/api/marketplace/listing/post/add`,
          draft,
          entries: values,
          fields: {
            business_id: appId,
            user_id: account?.id ?? 0,
            post_as_business: business?.id ?? 0,
            title,
            detail,
            'categories[]': values.categories,
          },
          media,
        },
        token,
      ),
    );
    if (response) notify.alert('Success', response.message);
  }

  const toggle = (id: number) =>
    set('categories')(
      values.categories.includes(id)
        ? values.categories.filter(chosen => chosen !== id)
        : [...values.categories, id],
    );

  return (
    <ModalScreen
      visible
      onClose={onClose}
      title="Create Post"
      footer={<FooterButton label={waiting ?? 'POST'} disabled={Boolean(waiting)} onPress={submit} />}
    >
      <ScrollView ref={page} contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
        <PostingAs business={values.business} onChange={set('business')} />
        <Form onSubmit={submit}>
          <TextField label="GIVE YOUR POST A TITLE" placeholder="Tap to edit" {...form.field('title')} />
          <SelectImages
            label="ADD YOUR IMAGES"
            multipleSelection
            selectedImages={values.media}
            onChangeSelectedImages={changeMedia}
          />
          <SelectVideos
            label="ADD YOUR VIDEOS"
            selectedVideos={values.media}
            onChangeselectedVideos={changeMedia}
          />
          <TextField
            label="TYPE YOUR MESSAGE"
            placeholder="Tap to edit"
            multiline
            {...form.field('detail')}
          />
        </Form>
        <Field label="CATEGORY" problem={problem}>
          <Loaded record={categories}>
            {rows => (
              <ScrollView
                horizontal
                keyboardShouldPersistTaps="handled"
                showsHorizontalScrollIndicator={false}
                contentContainerStyle={[styles.chips, wrapForMouse]}
              >
                {rows.map(({ id, name }) => (
                  <Chip
                    key={id}
                    name={name}
                    isOn={values.categories.includes(id)}
                    onPress={() => toggle(id)}
                  />
                ))}
              </ScrollView>
            )}
          </Loaded>
        </Field>
      </ScrollView>
    </ModalScreen>
  );
}

function Chip({ name, isOn, onPress }: { name: string; isOn: boolean; onPress: () => void }) {
  const color = useApp().business.color_main_hex;
  return (
    <Touchable role="checkbox" aria-label={name} aria-checked={isOn} onPress={onPress} style={styles.touch}>
      <View style={[styles.chip, isOn && { backgroundColor: color, borderColor: color }]}>
        <Text style={[styles.name, isOn && styles.on]}>{name}</Text>
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  body: { padding: 16, gap: 20 },
  chips: { columnGap: 8 },
  touch: { minHeight: 44, justifyContent: 'center' },
  chip: {
    height: 34,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 17,
    borderWidth: 1,
    borderColor: Colors.GREY_2,
  },
  name: { ...CommonStyles.heeboMedium, fontSize: 14 },
  on: { color: Colors.WHITE },
});
