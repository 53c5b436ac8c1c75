import { useEffect, useRef, useState } from 'react';
import { Button } from '#/components/Button';
import { api } from '#/core/api';
import { useApp } from '#/core/appContext';
import { notify } from '#/core/notify';
import { path } from '#/core/path';
import type { router } from '#/core/router';
import type { CheckoutSceneParams } from '#/features/checkout';
import { Phone, Row, type Samples } from './Phone';

/** Shows the application in an iframe. Each button opens its checkout with something to pay. */
function Purchases() {
  const { token } = useApp();
  const application = useRef<HTMLIFrameElement>(null);
  const [types, setTypes] = useState<string[]>([]);

  useEffect(() => {
    api.get(path`/local/purchases`, null).then(({ body }) => setTypes(body));
  }, []);

  const open = async (type: string) => {
    const { status, body } = await api.post(path`/local/purchases/${type}`, token);
    if (status !== 200) return notify.alert('Sign in first', 'Then load this page again.');
    const { contentWindow } = application.current as HTMLIFrameElement;
    const purchase: CheckoutSceneParams = body;
    (contentWindow as unknown as { router: typeof router }).router.open('checkout', purchase);
  };

  return (
    <>
      <Row>
        {types.map(type => (
          <Button key={type} label={type} kind="outline" small onPress={() => open(type)} />
        ))}
      </Row>
      <Phone>
        <iframe ref={application} src="/" title="Application" style={{ flex: 1, border: 0 }} />
      </Phone>
    </>
  );
}

export default { 'One of each type': <Purchases /> } satisfies Samples;
