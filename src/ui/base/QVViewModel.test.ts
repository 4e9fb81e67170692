/*
 * Checks how tracked requests, the shared click shield and the stored data play together, with a
 * small view model whose requests are answered by hand through notify. Fake timers let a test run
 * whatever is still due before it looks at the shield.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { KXObservable } from '../../core/base/KXObservable.ts';
import { gClickShield } from '../layers/shields.ts';
import { QVViewModel } from './QVViewModel.ts';

class SquadsViewModel extends QVViewModel {
  squads: string[] = [];

  request(blocking: boolean): KXObservable<[string]> {
    const request = new KXObservable<[string]>();
    // Stores the answer in the completion, which runs before observers that are added after this
    // call.
    this._trackRequest(request, blocking, (squad) => this.squads.push(squad));
    return request;
  }
}

let viewModel: SquadsViewModel;

beforeEach(() => {
  vi.useFakeTimers();
  viewModel = new SquadsViewModel();
});

test('the shield stays until the last blocking request has answered, and the screen finds the data in place', () => {
  const [first, second, quiet] = [viewModel.request(true), viewModel.request(true), viewModel.request(false)];
  const seen: unknown[] = [];
  // Copies the list at the moment the answer is heard; the live array would also show what came
  // later.
  second.observe({}, () => seen.push(gClickShield.isShowing(), [...viewModel.squads]));
  first.notify('first');
  quiet.notify('quiet');
  vi.runAllTimers();
  expect(gClickShield.isShowing()).toBe(true);
  second.notify('second');
  vi.runAllTimers();
  expect(seen).toEqual([false, ['first', 'quiet', 'second']]);
});

test('a request that does not block leaves the shield alone', () => {
  viewModel.request(false);
  expect(gClickShield.isShowing()).toBe(false);
});

test('with the view model go its requests: no answer is heard and the shield comes down', () => {
  const requests = [viewModel.request(true), viewModel.request(true), viewModel.request(false)];
  const heard = vi.fn<() => void>();
  for (const request of requests) request.observe({}, heard).notify('late');
  // A hold that the view model does not own, so it has to outlast dealloc.
  gClickShield.showShield('LOADING'); // of another screen
  viewModel.dealloc();
  vi.runAllTimers();
  expect(heard).not.toHaveBeenCalled();
  expect(viewModel.squads).toEqual([]);
  expect(gClickShield.isShowing()).toBe(true);
  gClickShield.hideShield('LOADING');
  expect(gClickShield.isShowing()).toBe(false);
});
