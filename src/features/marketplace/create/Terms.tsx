import { ScrollView, StyleSheet } from 'react-native';
import { ModalScreen } from '#/components/dialogs/ModalScreen';
import { TextField } from '#/components/fields/TextField';
import { FooterButton } from '#/components/layout/FooterButton';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import type { ListingDescription } from './entries';

interface Props {
  terms: NonNullable<ListingDescription['terms']>;
  /** What has been typed so far. */
  accepted: string;
  onAccept: (typed: string) => void;
  onContinue: () => void;
  onClose: () => void;
}

/** Terms that the user accepts by typing a phrase, in upper or lower case. */
export function Terms({ terms, accepted, onAccept, onContinue, onClose }: Props) {
  const { title, heading, lines, phrase } = terms;
  // Phone keyboards add a space after a suggested word.
  const isAccepted = accepted.trim().toLowerCase() === phrase.toLowerCase();
  return (
    <ModalScreen
      visible
      onClose={onClose}
      title={title}
      footer={<FooterButton label="CONTINUE" disabled={!isAccepted} onPress={onContinue} />}
    >
      <ScrollView contentContainerStyle={styles.body} keyboardShouldPersistTaps="handled">
        <Text style={styles.heading}>{heading}</Text>
        {lines.map(line => (
          <Text key={line} style={styles.line}>
            {line}
          </Text>
        ))}
        <TextField
          label={`TYPE '${phrase.toUpperCase()}' TO CONTINUE`}
          placeholder={phrase}
          value={accepted}
          onChangeText={onAccept}
        />
      </ScrollView>
    </ModalScreen>
  );
}

const styles = StyleSheet.create({
  body: { padding: 16, gap: 16 },
  heading: { ...CommonStyles.heeboBold, fontSize: 16 },
  line: { fontSize: 15 },
});
