import { expect, test } from 'vitest';
import { layPitch, squadOf } from '../../../test/layPitch.ts';
import { showApp } from '../../../test/showApp.ts';
import { repositories } from '../../registries.ts';
import { QVSquadPitchView } from './QVSquadPitchView.ts';

test('every formation spreads its players over the pitch', () => {
  showApp();
  layPitch();
  const pitch = new QVSquadPitchView();
  pitch.init();
  Object.assign(pitch.getRootElement().style, { width: '390px', height: '560px' });
  document.body.append(pitch.getRootElement());
  const formations = repositories.Squad.getFormations();
  const cramped = formations.filter((formation) => {
    pitch.setFormation(formation.name);
    pitch.setSlots(squadOf([], { formation }).getFieldPlayers());
    const places = pitch.getSlotViews().map((slot) => {
      const { offsetLeft: x, offsetTop: y } = slot.getRootElement();
      return { x, y };
    });
    const gaps = places.flatMap((a, index) => places.slice(index + 1).map((b) => Math.hypot(a.x - b.x, a.y - b.y)));
    return Math.min(...gaps) < 70;
  });
  pitch.dealloc();
  expect(formations.length).toBeGreaterThan(20);
  expect(cramped.map(({ name }) => name)).toEqual([]);
});
