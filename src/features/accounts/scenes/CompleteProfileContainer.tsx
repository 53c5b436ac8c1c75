import Plus from 'lucide-react-native/icons/plus';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { Form } from '#/components/fields/Form';
import { PickerList } from '#/components/fields/PickerList';
import { SelectField } from '#/components/fields/SelectField';
import { Footer } from '#/components/layout/Footer';
import { Screen } from '#/components/layout/Screen';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useDispatch, useRead } from '#/core/data/store';
import { useForm } from '#/core/forms/useForm';
import { useSubmit } from '#/core/forms/useSubmit';
import { router } from '#/core/navigation/router';
import { useStillHere } from '#/core/navigation/useStillHere';
import { notify } from '#/core/notices/notify';
import { useApp } from '#/core/user/appContext';
import { CustomTextInput } from '../CustomTextInput';
import { BirthdayField } from '../profile/BirthdayField';
import { GenderField, PlaceFields } from '../profile/PersonFields';
import { usePhotoChoice, useProfile } from '../profile/useProfile';
import type { MedicalAidProvider, Person, ProfilePicture } from '../records';
import { getAvailableProviders, updateMedicalInfo } from '../requests/person';

interface Profile extends Person {
  photo: string;
  /** The chosen photo until it is uploaded. */
  unsent?: ProfilePicture;
  provider?: MedicalAidProvider;
  mainMemberName: string;
  medicalAidNumber: string;
}

const nothing: Profile = {
  photo: '',
  gender: 'male',
  dateofbirth: '',
  country: '',
  town: '',
  mainMemberName: '',
  medicalAidNumber: '',
};

async function skip() {
  const isSure = await notify.confirm(
    'HAY VELMO!',
    "Remember if you skip completing your profile you'll lose the extra 20 Querl$ you can get. Do you want to continue?",
    'CONTINUE',
    'BACK',
  );
  if (isSure) router.reset('main');
}

export default function CompleteProfileContainer() {
  const dispatch = useDispatch();
  const { token } = useApp();
  const choosePhoto = usePhotoChoice();
  const { savePhoto, savePerson } = useProfile();
  const isStillHere = useStillHere();
  const { values, set, change, clear } = useForm(nothing, { draft: 'complete profile' });
  const { photo, unsent, dateofbirth, country, town, provider, mainMemberName, medicalAidNumber } = values;
  const isComplete = [photo, dateofbirth, country, town, provider, mainMemberName, medicalAidNumber].every(
    Boolean,
  );

  const send = async (chosen: ProfilePicture) => {
    const isSent = await savePhoto(chosen);
    if (isSent) change({ unsent: undefined });
    return isSent;
  };
  const [changePhoto, isUploading] = useSubmit(async () => {
    const chosen = await choosePhoto();
    if (!chosen) return;
    change({ photo: chosen.uri, unsent: chosen });
    await send(chosen);
  });

  const [complete, isSaving] = useSubmit(async () => {
    if (!isComplete || !provider) return;
    if (unsent && !(await send(unsent))) return;
    const medicalAid = { medical_aid_provider_id: provider.id, number: medicalAidNumber };
    const aided = await dispatch(updateMedicalInfo(medicalAid, token));
    if (aided.kind !== 'ok') return;
    // This request comes last because its response is the whole account, with the changes above.
    if (!(await savePerson(values))) return;
    clear();
    if (isStillHere()) router.reset('main');
  });

  return (
    <Screen
      title="Complete Profile"
      action={<Button kind="plain" label="SKIP" onPress={skip} />}
      scrolls
      isBusy={isUploading || isSaving}
      contentStyle={styles.form}
      footer={
        <Footer>
          <Button label="COMPLETE REGISTRATION" kind="accent" disabled={!isComplete} onPress={complete} />
        </Footer>
      }
    >
      <Form onSubmit={complete}>
        <Text style={styles.section}>PROFILE PICTURE</Text>
        <Touchable aria-label="Choose a profile picture" onPress={changePhoto} style={styles.photo}>
          <Picture source={photo} fallback={<Plus size={40} color={Colors.GREY_2} />} round={100} />
        </Touchable>
        <Text style={styles.section}>ADDITIONAL INFORMATION</Text>
        <GenderField person={values} onChange={change} />
        <BirthdayField value={dateofbirth} onChange={set('dateofbirth')} />
        <PlaceFields person={values} onChange={change} />
        <Text style={styles.section}>MEDICAL INFORMATION</Text>
        <Text>This info is sent to Velmo's SOS care providers so that they can better assist you.</Text>
        <ProviderField provider={provider} onChange={set('provider')} />
        <CustomTextInput
          variant="form"
          isName
          aria-label="Main member name"
          placeholder="Main member name"
          value={mainMemberName}
          onChangeText={set('mainMemberName')}
        />
        <CustomTextInput
          variant="form"
          placeholder="Medical aid number"
          value={medicalAidNumber}
          onChangeText={set('medicalAidNumber')}
        />
      </Form>
    </Screen>
  );
}

interface ProviderProps {
  provider?: MedicalAidProvider;
  onChange: (provider: MedicalAidProvider) => void;
}

function ProviderField({ provider, onChange }: ProviderProps) {
  const read = useRead();
  const [providers, setProviders] = useState<MedicalAidProvider[]>([]);
  const [isOpen, setOpen] = useState(false);

  const [load, isLoading] = useSubmit(async () => {
    const outcome = await read(getAvailableProviders());
    if (outcome.kind === 'ok') setProviders(outcome.data);
  });
  useEffect(() => {
    load();
  }, [load]);

  return (
    <>
      <SelectField
        label="MEDICAL AID PROVIDER"
        text={provider?.name ?? ''}
        placeholder="Choose an option"
        onPress={() => setOpen(true)}
      />
      <PickerList
        visible={isOpen}
        title="Choose an option"
        items={providers}
        isLoading={isLoading}
        onRetry={load}
        labelOf={({ name }) => name}
        picked={provider && [provider.id]}
        before={({ image_name }) => (
          <Picture
            source={image_name}
            transformation="c_fill,h_200,w_200"
            extension=".png"
            style={styles.logo}
          />
        )}
        onPick={picked => {
          setOpen(false);
          onChange(picked);
        }}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  form: { gap: 16, padding: 16 },
  section: { ...CommonStyles.heeboBold, marginTop: 8, fontSize: 16 },
  photo: { alignSelf: 'flex-start' },
  logo: { width: 40, height: 40, borderRadius: 8 },
});
