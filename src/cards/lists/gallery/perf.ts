/*
 * Prepares a list of up to 200 market players and puts tools for measuring it on `window`. `build`
 * has to run before `scroll`, since it fills the list; `ready` is set only after all the loading
 * is done.
 */
import '../../../ui/style/style.ts';
import { GAME_NAME } from '../../../core/constants/appConstants.ts';
import { factories, services } from '../../../registries.ts';
import { openSandbox } from '../../gallery/openSandbox.ts';
import { QVPaginatedItemListView } from '../QVPaginatedItemListView.ts';
services.EventToken = { getDefinition: () => undefined } as unknown as typeof services.EventToken;
await openSandbox('en');
services.TransferMarket = { isFeatureEnabledForUser: () => true } as typeof services.TransferMarket;
document.body.className = 'phone';
const headers = { 'X-QV-SID': services.Authentication.getBrixSession().id };
const answer = await fetch(`/qv/game/${GAME_NAME}/transfermarket?start=0&num=200&type=player`, { headers });
const { auctionInfo, duplicateItemIdList } = await answer.json();
const items = factories.Item.generateItemsFromAuctionData(auctionInfo, duplicateItemIdList);
const list = new QVPaginatedItemListView();
list.init();
list.getRootElement().style.height = '100%';
document.body.append(list.getRootElement());
const frame = (): Promise<number> => new Promise((r) => requestAnimationFrame(r));
Object.assign(window, {
  items,
  list,
  ready: true,
  // Counts the time of the script alone; the browser lays out and paints afterwards.
  build() {
    const t = performance.now();
    list.render(items, true, true);
    list.setRowTapCallback();
    return performance.now() - t;
  },
  // Answers the milliseconds between frames. `speed` is in pixels for each frame and must be above
  // zero, or the loop wouldn't end.
  async scroll(speed = 40) {
    const ul = list.getRootElement().querySelector('ul')!;
    ul.scrollTop = 0;
    await frame();
    const times: number[] = [];
    let last = await frame();
    // The spare pixel allows for fractional positions. With 1000 pixels of content in 600 and a
    // speed of 40, it takes ten steps.
    while (ul.scrollTop + ul.clientHeight < ul.scrollHeight - 1) {
      ul.scrollTop += speed;
      const now = await frame();
      times.push(now - last);
      last = now;
    }
    return times;
  },
});
