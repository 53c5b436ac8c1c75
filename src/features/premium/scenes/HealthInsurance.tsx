import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { Form } from '#/components/fields/Form';
import { TextField } from '#/components/fields/TextField';
import { Footer } from '#/components/layout/Footer';
import { Screen } from '#/components/layout/Screen';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import { router } from '#/core/navigation/router';
import { storage } from '#/core/storage/storage';

const fields = [
  { name: 'provider', label: 'HEALTH INSURANCE PROVIDER', placeholder: 'Health insurance provider' },
  { name: 'member', label: 'MAIN MEMBER NAME', placeholder: 'Main member name' },
  { name: 'number', label: 'MEMBER NUMBER', placeholder: 'Member number' },
] as const;

const empty = { provider: '', member: '', number: '' };

/** A form for the user's health insurance. Saving is disabled, because no request exists for it. */
export default function HealthInsurance({ loadingStatus = false }: { loadingStatus?: boolean }) {
  const [texts, setTexts] = useState(empty);
  useEffect(() => {
    storage.read('account').then(account => {
      if (!account) router.open('login');
    });
  }, []);
  return (
    <Screen
      title="Edit Profile"
      isBusy={loadingStatus}
      scrolls
      contentStyle={styles.page}
      footer={
        <Footer>
          <Button label="SAVE CHANGES" disabled onPress={() => {}} />
        </Footer>
      }
    >
      <Text role="heading" style={styles.title}>
        Health Insurance
      </Text>
      <Form>
        {fields.map(({ name, label, placeholder }) => (
          <TextField
            key={name}
            label={label}
            placeholder={placeholder}
            value={texts[name]}
            onChangeText={text => setTexts({ ...texts, [name]: text })}
            isName
          />
        ))}
      </Form>
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { gap: 16, padding: 16 },
  title: { ...CommonStyles.heeboBold, fontSize: 15 },
});
