// No scene opens this: only the gallery shows it.
import ImagePlus from 'lucide-react-native/icons/image-plus';
import { StyleSheet, View } from 'react-native';
import { Button } from '#/components/Button';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { Touchable } from '#/components/Touchable';
import { Colors, CommonStyles } from '#/components/theme';
import { useDispatch, useSlice } from '#/core/data/store';
import { useSubmit } from '#/core/forms/useSubmit';
import { router } from '#/core/navigation/router';
import { notify } from '#/core/notices/notify';
import { usePhotoChoice, useProfile } from '../profile/useProfile';
import { clearSignupInfo, setProfilePicture } from '../slices/signup';

/** The last page of the older registration. */
export function PhotoInformation() {
  const dispatch = useDispatch();
  const choosePhoto = usePhotoChoice();
  const { savePhoto } = useProfile();
  const { profilePicture } = useSlice('signup');
  // The busy flag of useSubmit is not needed here, as the picture shows no progress.
  const [choose] = useSubmit(async () => {
    const chosen = await choosePhoto();
    // Nothing comes back if the user cancels or the picker fails, so a picture chosen earlier
    // stays.
    if (chosen) dispatch(setProfilePicture(chosen));
  });
  // The picture in the store has two parts: the uri is for the preview above the buttons, while
  // savePhoto sends the base64 data. Without a picture no request is made.
  const [save, isSaving] = useSubmit(async () => {
    if (profilePicture) await savePhoto(profilePicture);
    else await notify.alert('Error', 'Please upload a photo.');
  });
  // Ends the registration without a photo. The entries are cleared first, and fromSignUp opens the
  // country choice without a back button, so the user does not return to a form that has been
  // emptied.
  const skip = () => {
    dispatch(clearSignupInfo());
    router.open('chooseCountry', { fromSignUp: true });
  };
  return (
    <View style={styles.form}>
      <Text role="heading" style={styles.title}>
        ADD YOUR PHOTO
      </Text>
      <Touchable aria-label="Choose a photo" onPress={choose}>
        <Picture
          source={profilePicture ? profilePicture.uri : ''}
          fallback={<ImagePlus size={48} color={Colors.GREY_2} />}
          round={128}
        />
      </Touchable>
      <Button label="SKIP" kind="plain" onPress={skip} />
      <Button label="NEXT" busy={isSaving} onPress={save} />
    </View>
  );
}

const styles = StyleSheet.create({
  form: { alignItems: 'center', gap: 12, padding: 20 },
  title: { ...CommonStyles.heeboBold, fontSize: 16 },
});
