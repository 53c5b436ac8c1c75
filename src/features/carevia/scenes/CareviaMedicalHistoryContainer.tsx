import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Form } from '#/components/fields/Form';
import { TextField } from '#/components/fields/TextField';
import { Unsaved } from '#/components/fields/Unsaved';
import { FooterButton } from '#/components/layout/FooterButton';
import { Screen } from '#/components/layout/Screen';
import { EmptyList } from '#/components/lists/EmptyList';
import { Loaded } from '#/components/waiting/Loaded';
import { loadNewest } from '#/core/data/loadNewest';
import { useDispatch, useSlice } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { useForm } from '#/core/forms/useForm';
import { useSubmit } from '#/core/forms/useSubmit';
import { router, type SceneParams } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { isOn } from '#/core/platform/read';
import { answersOf, withAnswers } from '../medicalHistory';
import type { BookingSceneParams, Id, MedicalHistoryField } from '../records';
import { getMedicalHistory, updateMedicalHistory } from '../requests/booking';

const TITLE = 'Medical History';

/** Patients edit their medical history before they pay; consultants can only read it. */
export default function CareviaMedicalHistoryContainer(params: SceneParams['careviaMedicalHistory']) {
  const dispatch = useDispatch();
  const { auth } = useSlice('carevia');
  const booking = 'doctor' in params && params.doctor ? params : null;
  const [userId] = useState<Id>(() =>
    'patientUserId' in params ? params.patientUserId : (auth?.user.id ?? ''),
  );
  const history = useLoad(() => dispatch(getMedicalHistory(userId)));
  // The form needs the stored answers first, because saving replaces them.
  if (booking && history.data) return <Questions fields={history.data} userId={userId} booking={booking} />;
  return (
    <Screen title={TITLE} scrolls contentStyle={styles.content}>
      <Loaded record={history}>{fields => <Reading fields={fields} />}</Loaded>
    </Screen>
  );
}

const nothing = <EmptyList text="No medical history found" />;

/** Shows no placeholders: a consultant could mistake one like "None" for the patient's answer. */
const Reading = ({ fields }: { fields: MedicalHistoryField[] }) =>
  fields.length
    ? fields.map(({ name, answer }) => (
        <TextField
          key={name}
          label={name}
          value={answer ?? ''}
          placeholder="Not answered"
          readOnly
          multiline
        />
      ))
    : nothing;

interface Props {
  fields: MedicalHistoryField[];
  userId: Id;
  booking: BookingSceneParams;
}

const MISSING = 'This field is required';

const toForm = (fields: MedicalHistoryField[]): Record<string, Answer> =>
  Object.fromEntries(answersOf(fields));

function Questions({ fields, userId, booking }: Props) {
  const dispatch = useDispatch();
  const isStillHere = useStillHere();
  const [edited, setEdited] = useState<ReadonlySet<string>>(new Set());
  const check = (answers: Record<string, Answer>) =>
    Object.fromEntries(
      fields.flatMap(({ name, required }) => (isOn(required) && !answers[name] ? [[name, MISSING]] : [])),
    );
  const form = useForm(toForm(fields), {
    check,
    draft: `medical history/${userId}`,
  });
  const missing = check(form.values);

  const [proceed, isSaving] = useSubmit(async () => {
    if (!form.validate()) return;
    const newest = await loadNewest(() => dispatch(getMedicalHistory(userId)));
    if (!newest) return;
    const answers = form.applyTo(toForm(newest));
    const history = withAnswers(newest, new Map(Object.entries(answers)));
    const { kind } = await dispatch(updateMedicalHistory(userId, history));
    if (kind !== 'ok') return;
    // If the user has typed on meanwhile, the new answers have to be saved first.
    const isAllSaved = form.keep(answers);
    if (isAllSaved && isStillHere()) router.open('consultPaymentContainer', booking);
  }, form.key);

  return (
    <Screen
      title={TITLE}
      scrolls
      isSaving={isSaving}
      contentStyle={styles.content}
      footer={<FooterButton label="PROCEED TO PAYMENT" onPress={proceed} />}
    >
      <Form onSubmit={proceed}>
        <Unsaved form={form} />
        {fields.map(({ name, required, placeholder }) => {
          const { value, onChangeText, problem, ref } = form.field(name);
          return (
            <TextField
              key={name}
              ref={ref}
              label={`${name} ${isOn(required) ? '(Required)' : '(Optional)'}`}
              placeholder={placeholder}
              value={value ?? ''}
              onChangeText={text => {
                setEdited(new Set(edited).add(name));
                onChangeText(text);
              }}
              // An empty required field is only marked once the user has edited it or submitted the form.
              problem={problem ?? (edited.has(name) ? missing[name] : undefined)}
            />
          );
        })}
      </Form>
      {!fields.length && nothing}
    </Screen>
  );
}

type Answer = MedicalHistoryField['answer'];

const styles = StyleSheet.create({ content: { flexGrow: 1, gap: 16, padding: 16 } });
