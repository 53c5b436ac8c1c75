/*
 * Fetches the purchase types, draws a button for each, and on a press posts that type with the
 * user's token. The purchase that comes back goes straight to the `checkout` scene of the
 * application in the iframe, through the router on that window.
 */
import { useEffect, useRef, useState } from 'react';
import { Button } from '#/components/Button';
import type { router } from '#/core/navigation/router';
import { notify } from '#/core/notices/notify';
import { api } from '#/core/platform/api';
import { path } from '#/core/platform/path';
import { useApp } from '#/core/user/appContext';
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
    // The iframe renders together with the buttons, so the ref is filled by the time one can be
    // pressed.
    const { contentWindow } = application.current as HTMLIFrameElement;
    const purchase: CheckoutSceneParams = body;
    // Reaching into the frame needs the same origin, which `/` gives, and an application that has
    // already put its `router` on the window.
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
