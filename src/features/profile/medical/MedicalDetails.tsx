import { useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { Form } from '#/components/fields/Form';
import { SelectInput } from '#/components/fields/SelectInput';
import { TextField } from '#/components/fields/TextField';
import { Unsaved } from '#/components/fields/Unsaved';
import { Picture } from '#/components/media/Picture';
import { useDispatch } from '#/core/data/store';
import { useLoad } from '#/core/data/useLoad';
import { type Draft, isEquivalent } from '#/core/forms/draft';
import { useForm } from '#/core/forms/useForm';
import { notify } from '#/core/notices/notify';
import { app } from '#/core/user/app';
import { useApp } from '#/core/user/appContext';
import { getAvailableProviders } from '#/features/accounts';
import type { MedicalAidInfo } from '../records';
import { bloodTypes, toForm, toUpdate } from './medicalDetails';

interface Props {
  info: MedicalAidInfo;
  save: (form: Draft<MedicalAidInfo>) => void;
  isSaving: boolean;
}

const hint = { placeholder: 'Tap to edit' };
const choice = { ...hint, title: 'Choose an option', marker: 'tick' } as const;

/** A form for the medical details that helpers need in an emergency. */
export function MedicalDetails({ info, save, isSaving }: Props) {
  const dispatch = useDispatch();
  const { account } = useApp();
  const form = useForm(toForm(info, account?.medical_aid_member_number), { draft: 'medical aid' });
  const { values, isChanged, change, field } = form;
  const providers = useLoad(() => dispatch(getAvailableProviders()));
  const isComplete = toUpdate(values) !== undefined;
  /** What is being saved, if a save is running. */
  const sent = useRef(values);
  const submit = () => {
    if (!isComplete || !isChanged || isSaving) return;
    sent.current = values;
    save(form);
  };
  // SAVE may be further down than what the user sees. After a sign-out nobody needs to know.
  const handleLeaving = useEffectEvent(() => {
    const isUnsaved = isSaving ? !isEquivalent(values, sent.current) : isChanged;
    if (isUnsaved && app.get().token) notify.toast("Your medical details aren't saved yet.");
  });
  useEffect(() => () => handleLeaving(), []);
  return (
    <View style={styles.form}>
      <Form onSubmit={submit}>
        <Unsaved form={form} />
        <SelectInput
          {...choice}
          label="PROVIDER"
          items={providers.data ?? []}
          isLoading={providers.status === 'loading'}
          onRetry={providers.reload}
          before={({ image_name }) => (
            <Picture source={image_name} transformation="c_fill,h_200,w_200" extension=".png" round={40} />
          )}
          selected={values.provider}
          onChangeSelectedItem={provider => change({ provider })}
        />
        <TextField {...hint} label="NUMBER" keyboardType="number-pad" {...field('number')} />
        <TextField {...hint} label="DEPENDENT CODE" keyboardType="number-pad" {...field('dependent_code')} />
        <TextField
          {...hint}
          label="DOCTOR NAME"
          isName
          {...field('doctor_name')}
          value={values.doctor_name ?? ''}
        />
        <TextField
          {...hint}
          label="DOCTOR NUMBER"
          keyboardType="number-pad"
          {...field('doctor_contact_number')}
        />
        <TextField {...hint} label="ALLERGIES" {...field('allergies')} value={values.allergies ?? ''} />
        <SelectInput
          {...choice}
          label="BLOOD TYPE"
          items={bloodTypes}
          selected={bloodTypes.find(({ name }) => name === values.blood_type)}
          onChangeSelectedItem={({ name }) => change({ blood_type: name })}
        />
        {(isChanged || isSaving) && (
          <Button label="SAVE" kind="primary" disabled={!isComplete} busy={isSaving} onPress={submit} />
        )}
      </Form>
    </View>
  );
}

const styles = StyleSheet.create({ form: { gap: 16, paddingHorizontal: 16 } });
