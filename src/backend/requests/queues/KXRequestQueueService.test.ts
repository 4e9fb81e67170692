import { beforeEach, expect, test, vi } from 'vitest';
import { connect, resultOf } from '../../../../test/backEnds.ts';
import { services } from '../../../registries.ts';
import { QVServerSettingsRepository } from '../../configuration/QVServerSettingsRepository.ts';
import { HttpRequestMethod } from '../HttpRequestMethod.ts';
import { QVHttpRequest } from '../QVHttpRequest.ts';
import { QVMetricsService } from './QVMetricsService.ts';

/** The requests that wait for their answer. */
let open: { path: string; answer: (response: Response) => void }[];

beforeEach(async () => {
  await connect('platforms');
  open = [];
  vi.stubGlobal('fetch', (url: string) => {
    return new Promise<Response>((answer) => open.push({ path: new URL(url).pathname, answer }));
  });
});

function ask(path: string, adapt?: (request: QVHttpRequest) => void) {
  const request = new QVHttpRequest(services.Authentication);
  request.setPath(path);
  adapt?.(request);
  return resultOf(services.QVBrixRequestQueue.send(request));
}

const paths = () => open.map(({ path }) => path);

test('sends equal requests once and answers all who asked', async () => {
  const answers = [ask('/a'), ask('/a')];
  ask('/a', (request) => request.setUrlVariables({ page: 2 }));
  ask('/a', (request) => request.setRequestType(HttpRequestMethod.POST));
  ask('/a', (request) => request.setRequestBody({ id: 1 }));
  expect(open).toHaveLength(4);

  open[0]!.answer(Response.json('done'));
  expect((await Promise.all(answers)).map(({ response }) => response)).toEqual(['done', 'done']);
  ask('/a');
  expect(open).toHaveLength(5);
});

test('goes on when those who asked have let go of their request', async () => {
  const request = new QVHttpRequest(services.Authentication);
  request.setPath('/a');
  services.QVBrixRequestQueue.send(request).clearObservers();
  open[0]!.answer(Response.json({}));
  await vi.waitFor(() => {
    ask('/a');
    expect(open).toHaveLength(2);
  });
});

test('asks again for another persona, whom what the former one has asked does not hold up', () => {
  const inTurn = (request: QVHttpRequest) => (request.turn = 'squads');
  for (const path of ['/a', '/b', '/c', '/d', '/e', '/f']) ask(path, inTurn);
  ask('/g');
  services.Authentication.reset(services.Authentication.getBrixSession().user);
  ask('/a', inTurn);
  expect(paths()).toEqual(['/a', '/g', '/a']);
});

test('tells when all that changes something is answered', async () => {
  const saved = vi.fn();
  ask('/a', (request) => request.setRequestType(HttpRequestMethod.PUT));
  ask('/b');
  void services.QVBrixRequestQueue.whenSaved().then(saved);
  await new Promise((resolve) => setTimeout(resolve, 60));
  expect(saved).not.toHaveBeenCalled();
  open[0]!.answer(Response.json({}));
  await vi.waitFor(() => expect(saved).toHaveBeenCalled());
});

test('lets five run, or as many as the back end wants, and the others follow in their order', async () => {
  const answers = ['/1', '/2', '/3', '/4', '/5', '/6', '/7'].map((path) => ask(path));
  expect(paths()).toEqual(['/1', '/2', '/3', '/4', '/5']);
  open[2]!.answer(new Response('', { status: 500 }));
  await answers[2];
  open[0]!.answer(Response.json({}));
  await answers[0];
  expect(paths().slice(5)).toEqual(['/6', '/7']);

  const { MAX_CONCURRENT_REQUESTS } = QVServerSettingsRepository.KEY;
  for (const { answer } of open) answer(Response.json({}));
  await Promise.all(answers);
  open = [];
  services.Configuration.getFeatureSetting = (name) => (name === MAX_CONCURRENT_REQUESTS ? 1 : 0);
  ask('/8');
  ask('/9');
  expect(paths()).toEqual(['/8']);
});

test('a limit below zero stops nothing', () => {
  services.Configuration.getFeatureSetting = () => -1;
  ask('/a');
  expect(paths()).toEqual(['/a']);
});

test('sends what shares a turn one after the other, and merges only neighbours', async () => {
  const inTurn = (path: string, id?: number) =>
    ask(path, (request) => {
      request.turn = 'squads';
      if (id !== undefined) request.setRequestBody({ id });
    });
  const answers = [inTurn('/save', 1), inTurn('/save', 2), inTurn('/save', 1), inTurn('/save', 1), inTurn('/load')];
  ask('/other');
  expect(paths()).toEqual(['/save', '/other']);

  for (const [index, path] of ['/save', '/save', '/load'].entries()) {
    open.findLast((request) => request.path !== '/other')!.answer(Response.json({}));
    await answers[index === 2 ? 3 : index];
    expect(paths().at(-1)).toBe(path);
  }
  expect(open).toHaveLength(5);
});

test('what was read before a change and arrives after it is read again, and nobody hears of the first answer', async () => {
  const read = ask('/a');
  const gifts = ask('/gifts', (request) => (request.isRead = false));
  const save = ask('/b', (request) => request.setRequestType(HttpRequestMethod.PUT));
  const [first, told, saved] = open.splice(0);
  saved!.answer(new Response('', { status: 500 })); // it may have been done all the same
  await save;
  told!.answer(Response.json('told only once'));
  expect((await gifts).response).toBe('told only once');

  first!.answer(Response.json('old'));
  await vi.waitFor(() => expect(paths()).toEqual(['/a']));
  const joined = ask('/a');
  open[0]!.answer(Response.json('new'));
  expect([(await read).response, (await joined).response]).toEqual(['new', 'new']);
  expect(open).toHaveLength(1);
});

test('counts what has been answered', async () => {
  vi.useFakeTimers({ now: 5000, toFake: ['Date'] });
  const metrics = new QVMetricsService();
  services.Metrics = metrics;
  metrics.startSession();
  expect(metrics.getRequestsPerSecond()).toBe(0);

  const answer = ask('/a', (request) => request.setUrlVariables({ page: 2 }));
  vi.setSystemTime(6001);
  expect(metrics.getRequestCount()).toBe(0);
  open[0]!.answer(Response.json({}));
  await answer;

  const url = `${location.origin}/a?page=2`;
  expect(metrics.getRequestData()).toEqual([{ requestType: 'GET', timestamp: 5000, url }]);
  expect([metrics.getSessionDuration(), metrics.getRequestsPerSecond()]).toEqual([2, 0.5]);
});
