import { StyleSheet } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { Form } from '#/components/fields/Form';
import { PhoneField } from '#/components/fields/PhoneField';
import { TextField } from '#/components/fields/TextField';
import { Unsaved } from '#/components/fields/Unsaved';
import { FooterButton } from '#/components/layout/FooterButton';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { mauritius, namibia } from '#/core/formats/currentCountry';
import { useForm } from '#/core/forms/useForm';
import { useSubmit } from '#/core/forms/useSubmit';
import { useStillOpen } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { isInMauritius } from '#/core/user/market';
import type { NextOfKin, NextOfKinEntry } from '../records';
import { type FriendEntry, friendIn, problemOf, toEntry, toRequest } from './friend';

interface Props {
  title: string;
  /** The friend to edit. Without one the form adds a new friend. */
  friend?: NextOfKin;
  /** Loads the friend again before it is saved. */
  loadFriend: (friend: NextOfKin) => Promise<NextOfKin>;
  asksSurname: boolean;
  /** Resolves with true once the friend is saved. Otherwise the form keeps its entries. */
  save: (entry: NextOfKinEntry) => Promise<boolean>;
  onClose: () => void;
}

export function FriendForm({ title, friend, loadFriend, asksSurname, save, onClose }: Props) {
  const hasSurname = asksSurname && !friend;
  const check = (entry: FriendEntry) => {
    const problem = problemOf(entry, hasSurname, friend);
    return problem ? { [problem.field]: problem.message } : {};
  };
  const nobody = friendIn(isInMauritius(useApp()) ? mauritius : namibia);
  const form = useForm(friend ? toEntry(friend) : nobody, { check, draft: `friend/${friend?.id ?? 'new'}` });
  const { values, field } = form;
  const isStillOpen = useStillOpen();
  const [submit, isSaving] = useSubmit(async () => {
    const problem = problemOf(values, hasSurname, friend);
    if (problem) {
      await notify.alert(problem.title, problem.message);
      form.validate();
      return;
    }
    const sent = friend ? form.applyTo(toEntry(await loadFriend(friend))) : values;
    if (!(await save(toRequest(sent)))) return;
    // The user may already have corrected something, or entered something for the next friend.
    const isAllSaved = form.keep(friend ? sent : nobody, sent);
    // If the form is closed or stays open, nothing else tells the user that the friend was saved.
    if (!isAllSaved || !isStillOpen()) notify.toast(`${sent.name} is saved.`);
    if (isAllSaved) onClose();
  }, form.key);
  return (
    <ModalScreen
      visible
      title={title}
      onClose={onClose}
      scrolls
      isBusy={isSaving}
      contentStyle={styles.form}
      footer={<FooterButton label="SAVE" onPress={submit} />}
    >
      <Form onSubmit={submit} isReadyToType={!friend}>
        {friend && <Unsaved form={form} />}
        <Text role="heading" style={styles.heading}>
          Enter your friend's details
        </Text>
        <TextField label="NAME" placeholder="Name" isName {...field('name')} />
        {hasSurname && <TextField label="SURNAME" placeholder="Surname" isName {...field('surname')} />}
        <TextField label="RELATION" placeholder="Relation" autoCorrect={false} {...field('relationship')} />
        <PhoneField
          label="MOBILE NUMBER"
          placeholder="Mobile Number"
          autoComplete="off"
          keepsZero
          phone={values.phone}
          onChange={form.set('phone')}
          {...form.errorProps('phone')}
        />
      </Form>
    </ModalScreen>
  );
}

const styles = StyleSheet.create({
  form: { gap: 16, padding: 20 },
  heading: { ...CommonStyles.heeboMedium, fontSize: 17 },
});
