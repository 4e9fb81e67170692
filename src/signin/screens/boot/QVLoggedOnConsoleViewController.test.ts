/*
 * Tests the retry screen in the real document: `open` puts the controller's view into the page, so
 * that `tap` reaches the button there. `login` is replaced by a spy, so no sign-in runs and only
 * the calls count.
 */
import { expect, test, vi } from 'vitest';
import { countLeftovers, NOTHING_LEFT } from '../../../../test/countLeftovers.ts';
import { tap } from '../../../../test/Finger.ts';
import { startApp } from '../../../../test/startApp.ts';
import { QVLoginController } from '../../login/QVLoginController.ts';
import { QVLoggedOnConsoleViewController } from './QVLoggedOnConsoleViewController.ts';

function open(): QVLoggedOnConsoleViewController {
  const screen = new QVLoggedOnConsoleViewController();
  screen.init();
  document.body.append(screen.getView().getRootElement());
  screen.viewDidAppear();
  return screen;
}

test('takes the sign-in up again, once', async () => {
  const { app } = await startApp();
  const controller = new QVLoginController();
  const login = vi.spyOn(controller, 'login').mockReturnValue();
  app.setLoginController(controller);
  open();
  const button = document.querySelector('.btn-standard.primary')!;
  tap(button);
  // One call with the single argument `true`.
  await vi.waitFor(() => expect(login.mock.calls).toEqual([[true]]), { interval: 1 });
  tap(button);
  // Gives a second call one turn of the event loop to arrive; checked at once, the count could be
  // right merely because it was too early.
  await new Promise((resolve) => setTimeout(resolve));
  expect(login).toHaveBeenCalledOnce();
});

test('leaves nothing behind', async () => {
  await startApp();
  const leftovers = await countLeftovers(() => {
    const screen = open();
    screen.viewWillDisappear();
    screen.dealloc();
  });
  expect(leftovers).toEqual(NOTHING_LEFT);
});
