import { useState } from 'react';
import { WebPage, type WebPageProps } from '#/components/media/WebPage';
import { Text } from '#/components/Text';
import { AppConfig } from '#/core/platform/config';
import { Column, Phone, type Samples } from './Phone';

function TitledPage(props: WebPageProps) {
  const [title, setTitle] = useState('');
  return (
    <Phone>
      <Column>
        <Text role="heading">{`Title: ${title}`}</Text>
      </Column>
      <WebPage {...props} onTitle={setTitle} />
    </Phone>
  );
}

export default {
  'Opened by its address': <TitledPage url={AppConfig.TERMS_CONDITIONS} />,
  'Opened by posting a form': (
    <TitledPage url={`${AppConfig.API_URL}/local/form`} post="token=a%2Bb/c=&note=Hello+there" />
  ),
  'Refused address': <TitledPage url="javascript:alert(1)" />,
} satisfies Samples;
