import { scroll } from './list';
import { run, withServed } from './served';

const SECONDS = 5;
const SPEED = 100;
const TEXT = 'Typing this takes about as long as it takes to read it, and nothing may stutter.';

/** Measures how smoothly typing and scrolling work in a conversation of 5,000 messages. */
export async function chat() {
  await run('npm run site');
  return withServed('build/site', async open => {
    const app = await open();
    await app.openGallery('longConversation');
    const input = app.field('Message');
    await input.click();
    const [typing] = await Promise.all([
      app.page.evaluate(scroll, [SECONDS, 0] as const),
      input.pressSequentially(TEXT, { delay: 40 }),
    ]);
    const scrolling = await app.page.evaluate(scroll, [SECONDS, SPEED] as const);
    return {
      'frames dropped while typing below 5,000 messages': `${typing.dropped} of ${typing.due}`,
      'frames dropped while 5,000 messages scroll': `${scrolling.dropped} of ${scrolling.due}`,
    };
  });
}
