// No scene opens this: only the gallery shows it.
import { StyleSheet, View } from 'react-native';
import { Screen } from '#/components/layout/Screen';
import { Colors } from '#/components/theme';
import { useDispatch, useSlice } from '#/core/data/store';
import { router } from '#/core/navigation/router';
import { clearSignupInfo, setSelectedStep } from '../slices/signup';
import { AccountInformation } from './AccountInformation';
import { AdditionalInformation } from './AdditionalInformation';
import { PhotoInformation } from './PhotoInformation';

/**
 * The order is the order of the steps. selectedStep counts from 1, so step 2 shows the page at
 * index 1 and fills two thirds of the progress bar.
 */
const pages = [AccountInformation, AdditionalInformation, PhotoInformation];

/** Registers a user on three pages. The store keeps the entries while the pages change. */
export function OlderRegistration() {
  const dispatch = useDispatch();
  const { selectedStep } = useSlice('signup');
  // A step without a page, such as 4, shows the first page.
  const Page = pages[selectedStep - 1] ?? AccountInformation;

  // From the second or third page, Back only lowers the step and leaves the entries alone. From
  // the first page it leaves the registration, and the entries are cleared before the screen
  // closes.
  const goBack = () => {
    if (selectedStep > 1) return dispatch(setSelectedStep(selectedStep - 1));
    dispatch(clearSignupInfo());
    router.pop();
  };

  return (
    <Screen plain title="Registration" onBack={goBack} scrolls>
      <View
        role="progressbar"
        aria-label="Registration"
        aria-valuenow={selectedStep}
        aria-valuemax={pages.length}
        style={styles.steps}
      >
        <View style={[styles.reached, { width: `${(100 * selectedStep) / pages.length}%` }]} />
      </View>
      <Page onDone={() => dispatch(setSelectedStep(selectedStep + 1))} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  steps: { height: 4, backgroundColor: Colors.GREY_1 },
  reached: { height: 4, backgroundColor: Colors.ACCENT },
});
