import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { Button } from '#/components/Button';
import { CodeReader } from '#/components/media/CodeReader';
import { Picture } from '#/components/media/Picture';
import { Text } from '#/components/Text';
import { cdnUrl } from '#/core/platform/cdnUrl';
import { path } from '#/core/platform/path';
import { upload } from '#/core/platform/upload';
import { copyText } from '#/device/clipboard';
import { deviceInfo } from '#/device/deviceInfo';
import { appendFile } from '#/device/files';
import { locate } from '#/device/location';
import { type Picked, usePickers } from '#/device/media';
import { subscribe } from '#/device/realtime';
import { share } from '#/device/share';
import { playSound } from '#/device/sounds';
import { Column, Phone, type Samples } from './Phone';

function Files() {
  const [status, setStatus] = useState('');
  const [stored, setStored] = useState('');
  const { pickPhoto, takePhoto, pickVideo, pickDocument } = usePickers();

  async function send(picking: Promise<Picked>) {
    const picked = await picking;
    if (picked.kind !== 'ok') return setStatus(picked.kind);
    const { name, type, size, width, height } = picked.data;
    const form = new FormData();
    await appendFile(form, 'file', picked.data);
    const reply = await upload(path`/local/files`, null, form, part =>
      setStatus(`${Math.round(part * 100)} %`),
    );
    setStatus(`${name}, ${type}, ${width} x ${height}, ${size > 0 ? 'sent' : 'empty'}`);
    setStored(reply.body.name);
  }

  const fit = { width: 300, height: 300 };
  return (
    <Column>
      <Button label="PICK A PHOTO" onPress={() => send(pickPhoto({ fit }))} />
      <Button label="TAKE A PHOTO" onPress={() => send(takePhoto({ fit, format: 'png' }))} />
      <Button label="PICK A VIDEO" onPress={() => send(pickVideo())} />
      <Button label="PICK A DOCUMENT" onPress={() => send(pickDocument())} />
      <Text role="status">{status}</Text>
      {stored !== '' && <Picture source={cdnUrl(stored)} style={styles.photo} />}
    </Column>
  );
}

function Facilities() {
  const [status, setStatus] = useState('');
  const show = async (work: Promise<unknown>) => setStatus(JSON.stringify(await work));
  return (
    <Column>
      <Button label="WHERE AM I?" onPress={() => show(locate())} />
      <Button label="DEVICE" onPress={() => show(deviceInfo())} />
      <Button label="COPY" onPress={() => show(copyText('Copied text'))} />
      <Button label="SHARE" onPress={() => share({ message: 'Shared text', url: 'https://example.com' })} />
      <Button label="MESSAGE SOUND" onPress={() => playSound('chatnotif')} />
      <Button label="COIN SOUND" onPress={() => playSound('yougotquerls')} />
      <Text role="status">{status}</Text>
    </Column>
  );
}

function Codes() {
  const [code, setCode] = useState('');
  return (
    <Phone>
      <Text role="status">{code}</Text>
      <CodeReader onCode={setCode} />
    </Phone>
  );
}

function Listener({ name }: { name: string }) {
  const [heard, setHeard] = useState('nothing yet');
  useEffect(() => subscribe<{ text: string }>('gallery', 'my-event', ({ text }) => setHeard(text)), []);
  return <Text>{`${name} heard ${heard}`}</Text>;
}

function Realtime() {
  return (
    <Column>
      <Listener name="One" />
      <Listener name="The other" />
    </Column>
  );
}

const styles = StyleSheet.create({
  photo: { width: 150, height: 150 },
});

export default {
  Realtime: <Realtime />,
  Files: <Files />,
  Facilities: <Facilities />,
  CodeReader: <Codes />,
} satisfies Samples;
