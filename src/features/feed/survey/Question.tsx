import { StyleSheet, View } from 'react-native';
import { CheckRow } from '#/components/fields/CheckRow';
import { RadioMark } from '#/components/fields/RadioMark';
import { TextInput, type TextInputProps } from '#/components/fields/TextInput';
import { ListRow } from '#/components/lists/ListRow';
import { Text } from '#/components/Text';
import { CommonStyles } from '#/components/theme';
import type { SurveyQuestion } from '../records';
import { type Answer, type Answers, choose, kindOf } from './answers';
import { Files } from './Files';

const inputs: Record<string, TextInputProps> = {
  TEXT: { placeholder: 'Keep it short and simple' },
  EMAIL: { inputMode: 'email', autoCapitalize: 'none', autoCorrect: false },
  NUMBER: { inputMode: 'numeric' },
};

interface Props {
  /** From 1. */
  number: number;
  question: SurveyQuestion;
  answers: Answers;
  /** `next` returns the new answer. It gets the current one, which may have changed while a file was loading. */
  onChange: <Key extends keyof Answer>(key: Key, next: (held?: Answer[Key]) => Answer[Key]) => void;
}

/** One question with its input: a text field, files or options. */
export function Question({ number, question, answers, onChange }: Props) {
  const { id, type, options } = question;
  const text = `Question ${number}: ${question.question}`;
  const kind = kindOf(question);
  const chosen = answers.chosen[id] ?? [];
  const isMultiple = type === 'MULTISELECT';
  return (
    <View
      role={kind === 'choice' && !isMultiple ? 'radiogroup' : 'group'}
      aria-label={text}
      style={styles.question}
    >
      <Text style={styles.text}>{text}</Text>
      {kind === 'text' && (
        <TextInput
          aria-label={text}
          maxLength={200}
          {...inputs[type]}
          value={answers.texts[id] ?? ''}
          onChangeText={value => onChange('texts', () => value)}
          style={CommonStyles.textInputStyle}
        />
      )}
      {kind === 'file' && (
        <Files type={type} files={answers.files[id] ?? []} onChange={next => onChange('files', next)} />
      )}
      {kind === 'choice' &&
        options.map(option => {
          const isChosen = chosen.includes(option.id);
          const press = () => onChange('chosen', (current = []) => choose(question, current, option.id));
          return isMultiple ? (
            <CheckRow
              key={option.id}
              label={option.name}
              isChecked={isChosen}
              onChange={press}
              style={styles.row}
            >
              <Text style={styles.option}>{option.name}</Text>
            </CheckRow>
          ) : (
            <ListRow
              key={option.id}
              role="radio"
              aria-checked={isChosen}
              title={option.name}
              end={<RadioMark isOn={isChosen} />}
              onPress={press}
            />
          );
        })}
    </View>
  );
}

const styles = StyleSheet.create({
  question: { gap: 8 },
  text: { ...CommonStyles.heeboMedium, fontSize: 16, lineHeight: 22 },
  row: { paddingHorizontal: 16 },
  option: { fontSize: 15, lineHeight: 21 },
});
