import { useState } from 'react';
import { LinkedText } from '#/components/LinkedText';
import { AudioPlayer } from '#/components/media/AudioPlayer';
import { MessageInput, type MessageInputProps } from '#/components/messages/MessageInput';
import { Text } from '#/components/Text';
import { cdnUrl } from '#/core/platform/cdnUrl';
import { Column, Phone, type Samples } from './Phone';

function Input(props: Partial<MessageInputProps>) {
  const [text, setText] = useState('');
  const [sent, setSent] = useState('');
  const [recorded, setRecorded] = useState<string>();
  return (
    <Column>
      <MessageInput
        {...props}
        text={text}
        onText={setText}
        onSend={file => {
          setSent(file ? file.name : text);
          setRecorded(file?.uri);
          if (!file) setText('');
        }}
      />
      <Text role="status">{sent}</Text>
      {recorded && <AudioPlayer audioSource={recorded} />}
    </Column>
  );
}

const voice = cdnUrl('voice.mp3', { kind: 'video' });

export default {
  'One line': (
    <Phone>
      <Input placeholder="Type your message..." />
    </Phone>
  ),
  'Several lines': (
    <Phone>
      <Input multiline noteName="velmofile.aac" />
    </Phone>
  ),
  'On its way': <Input isBusy />,
  'Voice notes': (
    <Column>
      <AudioPlayer audioSource={voice} />
      <AudioPlayer audioSource="http://127.0.0.1:9/nothing.mp3" />
    </Column>
  ),
  Links: (
    <Column>
      <LinkedText text="See https://example.com/a and HTTPS://example.com/b today." />
    </Column>
  ),
} satisfies Samples;
