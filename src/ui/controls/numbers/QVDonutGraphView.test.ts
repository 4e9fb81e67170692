/*
 * Draws rings on a real canvas and reads single pixels back, so geometry and colours are checked
 * as they appear. Each test starts with a half ring 160 px wide; calling `show` again puts a new
 * one into `graph`, which is the one `colorAt` reads. At that width the stroke is 12.5 px, its
 * middle lies at radius 70.625, and a selected segment is 18.75 px wide.
 */
import { beforeEach, expect, test } from 'vitest';
import { useLocale } from '../../../../test/useLocale.ts';
import { QVDonutGraphView } from './QVDonutGraphView.ts';

const { State, Type } = QVDonutGraphView;

const [ROSA, GOOD, BAD, TRACK] = ['#ffa9bc', '#84d9a4', '#ff8466', '#2b4d40'];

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

/** The colour of the ring at an angle, 0 at the left end and 90 at the top; by default in the middle of its stroke. */
function colorAt(degrees: number, radius = 70): string {
  const canvas = graph.getRootElement().querySelector('canvas')!;
  const angle = Math.PI * (1 + degrees / 180);
  // Serves for x and y alike: a half ring's canvas is half as high as wide, so its centre lies on
  // the lower edge.
  const centre = canvas.width / 2;
  const [x, y] = [Math.cos(angle), Math.sin(angle)].map((part) => centre + part * radius * devicePixelRatio);
  const [red, green, blue] = canvas.getContext('2d')!.getImageData(x!, y!, 1, 1).data;
  return `#${[red, green, blue].map((part) => (part ?? 0).toString(16).padStart(2, '0')).join('')}`;
}

test('draws the segments from the left over the top, the selected one wider', () => {
  // 30 % of 180 degrees ends at 54 and the next 20 % at 90, so 120 shows the bare track.
  graph.setData([30, 20], 1);
  expect([20, 70, 120].map((angle) => colorAt(angle))).toEqual([ROSA, GOOD, TRACK]);
  // An ordinary stroke ends at radius 76.875, the selected one at 80; an unpainted pixel reads as
  // black.
  expect([20, 70].map((angle) => colorAt(angle, 78))).toEqual(['#000000', GOOD]);
  graph.setData([]);
  expect(colorAt(20)).toBe(TRACK);
});

test('runs the other way where one reads from the right', () => {
  useLocale('ar-SA');
  show(160);
  graph.setData([30]);
  expect([160, 20].map((angle) => colorAt(angle))).toEqual([ROSA, TRACK]);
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
  // 75 % of 360 degrees ends at 270, below the left half.
  expect([100, 250, 300].map((angle) => colorAt(angle, 88))).toEqual([ROSA, ROSA, TRACK]);
});

test('a state colours all segments alike', () => {
  expect([graph.getColor(0), graph.getColor(6)]).toEqual([ROSA, ROSA]);
  graph.setState(State.WARNING);
  graph.setState(State.CAPPED);
  expect([graph.getColor(2), graph.hasClass('warning'), graph.hasClass('capped')]).toEqual([BAD, false, true]);
  graph.setData([100]);
  expect([2, 178].map((angle) => colorAt(angle))).toEqual([BAD, BAD]);
});
