import { expect, it } from 'vitest';
import { cubeCellRect, normalizeCubeSelection, resolveCubeGrid } from './cube-grid';

it.each([
  [undefined, 4, 4],
  [{ cubeDensity: 6, cubeRows: null }, 6, 6],
  [{ cubeDensity: 4, cubeRows: 2, cubeCols: 5 }, 2, 5],
])('lays out %j', (options, rows, cols) => {
  expect(resolveCubeGrid(options)).toEqual({ rows, cols, widthRate: 100 / cols, heightRate: 100 / rows });
});

it('places the region between two cells, in whichever order they were clicked', () => {
  const region = normalizeCubeSelection({ x: 3, y: 1 }, { x: 2, y: 2 });
  expect(region).toEqual({ start: { x: 2, y: 1 }, end: { x: 3, y: 2 } });
  expect(cubeCellRect(region, {})).toEqual({ width: 50, height: 50, top: 0, left: 25 });
});
