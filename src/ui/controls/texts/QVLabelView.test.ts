import { expect, test } from 'vitest';
import { QVLabelView } from './QVLabelView.ts';

test('has one style and one shape at a time', () => {
  const label = new QVLabelView();
  const { Style, Rounded } = QVLabelView;
  label.setStyle(Style.ACTIVE);
  label.setStyle(Style.WARNING);
  label.setRoundedCorner(Rounded.ROUND);
  label.setRoundedCorner(Rounded.TOP_LEFT);
  expect(label.getRootElement().className).toBe('qv-label-view warning rounded-top-left');
  label.setStyle(Style.NONE);
  expect(label.getRootElement().className).toBe('qv-label-view rounded-top-left');
});

test('takes no room while it has no text', () => {
  const label = new QVLabelView();
  document.body.append(label.getRootElement());
  label.setLabel('');
  expect(label.getBoundingClientRect().width).toBe(0);
  label.setLabel('New');
  expect(label.getBoundingClientRect().width).toBeGreaterThan(0);
});
