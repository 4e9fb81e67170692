import { beforeEach, expect, test } from 'vitest';
import { useLocale } from '../../../../test/useLocale.ts';
import { QVDonutGraphView } from './QVDonutGraphView.ts';

const { State, Type, COLORS, BACKGROUND_COLOR } = QVDonutGraphView;

let graph: QVDonutGraphView;

function show(width: number): void {
  graph = new QVDonutGraphView();
  document.body.append(graph.getRootElement());
  graph.init();
  graph.setWidth(width);
}

beforeEach(() => {
  useLocale();
  show(160);
});

/** The colour in the middle of the ring at an angle: 0 at the left end, 90 at the top. */
function colorAt(degrees: number, radius = 65): string {
  const canvas = graph.getRootElement().querySelector('canvas')!;
  const angle = Math.PI * (1 + degrees / 180);
  const centreY = canvas.height === canvas.width ? canvas.height / 2 : canvas.height;
  const [x, y] = [canvas.width / 2 + radius * Math.cos(angle), centreY + radius * Math.sin(angle)];
  const [red, green, blue] = canvas.getContext('2d')!.getImageData(x, y, 1, 1).data;
  return `#${[red, green, blue].map((part) => (part ?? 0).toString(16).padStart(2, '0')).join('')}`;
}

test('draws the segments from the left over the top, the selected one wider', () => {
  graph.setData([30, 20], 1);
  expect([20, 70, 120].map((angle) => colorAt(angle))).toEqual([COLORS[0], COLORS[1], BACKGROUND_COLOR]);
  expect([20, 70].map((angle) => colorAt(angle, 78))).toEqual(['#000000', COLORS[1]]);
  graph.setData([]);
  expect(colorAt(20)).toBe(BACKGROUND_COLOR);
});

test('runs the other way where one reads from the right', () => {
  useLocale('ar-SA');
  show(160);
  graph.setData([30]);
  expect([160, 20].map((angle) => colorAt(angle))).toEqual([COLORS[0], BACKGROUND_COLOR]);
});

test('a whole ring goes on below', () => {
  graph.setType(Type.FULL);
  graph.setWidth(200);
  graph.setData([75]);
  const { width, height } = graph.getBoundingClientRect();
  expect([width, height, graph.hasClass('full'), graph.hasClass('half'), graph.hasClass('large')]).toEqual([
    200,
    200,
    true,
    false,
    true,
  ]);
  expect([100, 250, 300].map((angle) => colorAt(angle, 81))).toEqual([COLORS[0], COLORS[0], BACKGROUND_COLOR]);
});

test('a state colours all segments alike', () => {
  expect([graph.getColor(2), graph.getColor(13)]).toEqual([COLORS[2], COLORS[0]]);
  graph.setState(State.WARNING);
  graph.setState(State.CAPPED);
  expect([graph.getColor(2), graph.hasClass('warning'), graph.hasClass('capped')]).toEqual(['#d31332', false, true]);
  graph.setData([100]);
  expect([2, 178].map((angle) => colorAt(angle))).toEqual(['#d31332', '#d31332']);
});
