/*
 * Checks the row by itself, without the screen: what replaces a picture that fails, how pointing
 * and pressing show, and when a tap or key gets through. Where events and focus matter, the root
 * is put into the document first.
 */
import { expect, test, vi } from 'vitest';
import { Finger } from '../../../../test/Finger.ts';
import { startApp } from '../../../../test/startApp.ts';
import { ItemType } from '../../../items/enums/itemEnums.ts';
import { EventType } from '../../../ui/base/EventType.ts';
import { QVImageListView } from './QVImageListView.ts';

test('a picture that does not load gives way to the placeholder, once', async () => {
  await startApp('regular');
  const row = new QVImageListView();
  Object.assign(row, { itemType: ItemType.BALL, imageUri: 'images/missing.png' });
  row.init();
  // An empty address makes the setter build one from the item type, so the type has to be set
  // before this.
  row.placeholderUrl = '';
  row.render();
  const image = row.getRootElement().querySelector('img')!;
  // Watched from after the first render, so that the picture's own address isn't counted.
  const change = vi.spyOn(image, 'src', 'set');
  image.dispatchEvent(new Event('error'));
  // Stands for a placeholder that is missing too. It must not be set again, or the errors would
  // never end.
  image.dispatchEvent(new Event('error'));
  expect(change.mock.calls).toEqual([[row.buildPlaceholderUrl()]]);
  expect(row.placeholderUrl).toContain('balls/1000.png');
  row.dealloc();
});

test('shows that it is pressed or pointed at only while it can be tapped', () => {
  const row = new QVImageListView();
  const onTap = vi.fn();
  const root = row.getRootElement();
  document.body.append(root);
  row.init();
  row.addTarget(onTap, onTap, EventType.TAP);
  const look = (): string[] => ['active', 'hover', 'disabled'].filter((name) => root.classList.contains(name));
  const pressAll = (): string[] => {
    root.dispatchEvent(new MouseEvent('mouseenter'));
    new Finger(root).press();
    return look();
  };
  row.setInteractionState(false);
  expect(pressAll()).toEqual(['disabled']);
  row.setInteractionState(true);
  expect(pressAll()).toEqual(['active', 'hover']);
  // Locking must also clear the marks left by the press before.
  row.setInteractionState(false);
  expect(look()).toEqual(['disabled']);
  row.dealloc();
});

test('can be reached and pressed by key unless its slot is locked', () => {
  const row = new QVImageListView();
  const onTap = vi.fn();
  const root = row.getRootElement();
  document.body.append(root);
  row.addTarget(onTap, onTap, EventType.TAP);
  const pressByKey = (): void => {
    // Focus is dropped first, so that each try has to gain it anew. A disabled button can't take
    // it, and then no click follows.
    root.blur();
    root.focus();
    if (document.activeElement === root) root.click(); // as the browser does
  };
  row.setInteractionState(false);
  pressByKey();
  expect(onTap).not.toHaveBeenCalled();
  row.setInteractionState(true);
  pressByKey();
  expect(onTap).toHaveBeenCalledOnce();
  row.dealloc();
});
