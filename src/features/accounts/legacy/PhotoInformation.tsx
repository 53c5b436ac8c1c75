import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { Picture } from '#/components/Picture';
import { Touchable } from '#/components/Touchable';
import { notify } from '#/core/notify';
import { router } from '#/core/router';
import { useSubmit } from '#/core/useSubmit';
import type { PickedFile } from '#/device/media';
import { choosePhoto, useProfile } from '../profile/useProfile';

/** The last step of the older registration. */
export function PhotoInformation() {
  const { savePhoto } = useProfile();
  const [photo, setPhoto] = useState<PickedFile>();
  const [choose] = useSubmit(async () => setPhoto((await choosePhoto()) ?? photo));
  const [save, isSaving] = useSubmit(async () => {
    if (!photo) return notify.alert('Error', 'Please upload a photo.');
    if (await savePhoto(photo)) setPhoto(undefined);
  });
  return (
    <View style={styles.form}>
      <Touchable aria-label="Choose a photo" onPress={choose}>
        <Picture source={photo?.uri} subject="profile" round={128} />
      </Touchable>
      <Button label="SKIP" kind="plain" onPress={() => router.open('chooseCountry', { fromSignUp: true })} />
      <Button label="NEXT" busy={isSaving} onPress={save} />
    </View>
  );
}

const styles = StyleSheet.create({
  form: { alignItems: 'center', gap: 12, padding: 20 },
});
