import { LinearGradient } from 'expo-linear-gradient';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '#/components/Button';
import { Logo } from '#/components/Logo';
import { StatusIcons } from '#/components/layout/StatusIcons';
import { Text } from '#/components/Text';
import { Colors, CommonStyles } from '#/components/theme';
import { router } from '#/core/navigation/router';
import { NextButton } from '../steps/NextButton';

/** Welcomes a new user and offers to complete the profile. */
export default function RegistrationComplete() {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <ScrollView contentContainerStyle={styles.scene}>
      <StatusIcons on={Colors.GREY_3} />
      <LinearGradient
        colors={[Colors.GREY_3, Colors.GREY_4]}
        style={[styles.header, { paddingTop: top + 24 }]}
      >
        <Logo name="velmo" width="100%" height={160} />
        <Text role="heading" style={styles.title}>
          Welcome To Velmo!
        </Text>
        <Text style={styles.text}>
          Your velmo profile is all set up. You can use this account to log in to any other velmo app.
        </Text>
      </LinearGradient>
      <View style={[styles.choice, { paddingBottom: bottom + 20 }]}>
        <Text style={styles.hint}>
          Do you know, you'll unlock more features if you complete your profile.
        </Text>
        <NextButton
          title="Complete & Earn"
          onPress={() => router.open('CompleteProfile')}
          style={styles.button}
        />
        <Button label="Skip" kind="primary" onPress={() => router.reset('main')} style={styles.button} />
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  scene: { flexGrow: 1, backgroundColor: Colors.WHITE },
  header: { minHeight: '58%', justifyContent: 'center', gap: 12, padding: 24 },
  title: { ...CommonStyles.dimboRegular, fontSize: 36, textAlign: 'center', color: Colors.WHITE },
  text: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: Colors.GREY_1 },
  choice: { flex: 1, justifyContent: 'center', gap: 16, padding: 20 },
  hint: { fontSize: 18, textAlign: 'center' },
  button: { width: '90%', alignSelf: 'center' },
});
