import { afterEach, expect, test, vi } from 'vitest';
import { HttpClient, type HttpFailure, type HttpResponse } from './http';

const URL = 'https://platform.test/api';

function answerWith(answer: (request: RequestInit) => Response | Promise<Response>) {
  const fetch = vi.fn(async (_url: string, request: RequestInit) => answer(request));
  vi.stubGlobal('fetch', fetch);
  return { sent: () => fetch.mock.lastCall?.[1] as RequestInit & { headers: Record<string, string> }, fetch };
}

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test('sends a record as form fields, or as JSON with that content type', async () => {
  const { sent } = answerWith(() => Response.json({}));
  const record = { name: 'Selma & Co', age: 30, photo: undefined };

  await HttpClient.post(URL).send(record);
  expect(sent().headers['content-type']).toBe('application/x-www-form-urlencoded');
  expect(sent().body).toBe('name=Selma+%26+Co&age=30');

  await HttpClient.post(URL).set('Content-Type', 'application/json').send(record);
  expect(sent().headers['content-type']).toBe('application/json');
  expect(sent().body).toBe('{"name":"Selma & Co","age":30}');

  await HttpClient.post(URL).set('Content-Type', 'application/json').send(new FormData());
  expect(sent().headers).not.toHaveProperty('content-type');
});

test.each([
  '',
  'a b+c%20d&e=f',
  '*-._~!\'()/\\"<>[]{}|^`',
  'Öl für 5 €\r\n\t\0',
  'half 👍'.slice(0, -1),
  '👍'.slice(1) + '👍👍'.slice(0, 3),
  String.fromCharCode(...Array(0x250).keys()),
])('encodes the field %j like `URLSearchParams`', async text => {
  const { sent } = answerWith(() => Response.json({}));
  const record = { [text]: text, last: 1 };
  await HttpClient.post(URL).send(record);
  expect(sent().body).toBe(String(new URLSearchParams({ [text]: text, last: '1' })));
});

test('a failure contains its status and response, but not the sent data', async () => {
  answerWith(() => Response.json({ message: 'Not enough' }, { status: 402 }));
  const request = HttpClient.post(URL).set('Authorization', 'Bearer secret').send({ pin: 'secret' });
  const [failure, response] = await new Promise<[HttpFailure?, HttpResponse?]>(resolve =>
    request.finish((...outcome) => resolve(outcome)),
  );
  expect(failure).toEqual({ status: 402, response });
  expect(response).toMatchObject({ status: 402, statusCode: 402, body: { message: 'Not enough' } });
  expect(JSON.stringify(failure)).not.toContain('secret');
});

test.each([
  ['', null],
  ['{"success":true,"data":{"da', undefined],
  ['{"success":true}', { success: true }],
])('reads the body %j', async (text, body) => {
  answerWith(() => new Response(text));
  expect((await HttpClient.get(URL)).body).toEqual(body);
});

test('a request without a response fails after 200 seconds and not earlier', async () => {
  vi.useFakeTimers();
  answerWith(
    ({ signal }) =>
      new Promise((_, reject) => signal?.addEventListener('abort', () => reject(new Error('aborted')))),
  );
  const onFailure = vi.fn();
  const end = HttpClient.get(URL).catch(onFailure);
  await vi.advanceTimersByTimeAsync(199_999);
  expect(onFailure).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  await end;
  expect(onFailure).toHaveBeenCalledWith({});
});

test('a request is sent only once, even if it is awaited several times', async () => {
  const { fetch } = answerWith(() => Response.json({}));
  const request = HttpClient.post(URL);
  await Promise.all([request, request]);
  await request;
  expect(fetch).toHaveBeenCalledOnce();
});

test('a response that never ends fails after 200 seconds, too, even if an abort has no effect', async () => {
  vi.useFakeTimers();
  answerWith(() => Object.assign(new Response(), { text: () => new Promise(() => {}) }));
  const onFailure = vi.fn();
  HttpClient.get(URL).catch(onFailure);
  await vi.advanceTimersByTimeAsync(200_000);
  expect(onFailure).toHaveBeenCalledWith({});
});
