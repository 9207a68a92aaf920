import os from 'node:os';
import { describe, expect, it, vi } from 'vitest';
import {
  activityIdOf,
  checkRuntimeAddress,
  classifyWindowAddress,
  externalWindowName,
  isRendererPath,
  rendererAddress,
  rendererWindowKey,
} from './addresses';

const PAGE = 'https://app.vi-zurev.invalid/index.html';
const SERVICE = { baseURL: 'http://localhost:3018/', port: 3018 };

vi.spyOn(os, 'networkInterfaces').mockReturnValue({
  lan0: [{ address: '10.9.8.7' }, { address: 'fd00::7' }] as os.NetworkInterfaceInfo[],
});

it.each([
  ['/overview', true],
  ['/score/round/2', true],
  ['/design_screen', true],
  ['/score_judge', false],
  ['/scores', false],
  ['score', false],
  ['/', false],
  [undefined, false],
])('our own page at %s: %s', (path, allowed) => {
  expect(isRendererPath(path)).toBe(allowed);
});

it('builds the address of our own pages from path and params', () => {
  expect(rendererAddress('/overview')).toBe(`${PAGE}#/overview`);
  expect(rendererAddress('/score', { acid: 5, title: 'a b&c', id: 0, none: null, missing: undefined })).toBe(
    `${PAGE}#/score?acid=5&title=a+b%26c&id=0`,
  );
  expect(() => rendererAddress('/score_judge')).toThrow('不允许的本地窗口路径');
});

describe('a window is shared by requests', () => {
  const design = { path: '/design', windowName: 'designWindow', params: { acid: 5, id: 1 } };
  const keyOf = ({ path, params, windowName = 'main' }: { path: string; params?: object; windowName?: string }) =>
    rendererWindowKey(rendererAddress(path, { ...params }), windowName);
  it.each([
    ['to the management window, whatever the path', { path: '/score' }, { path: '/overview', windowName: 'main' }, true],
    ['for the same page', design, { ...design, params: { acid: '5', id: '1', other: 1 } }, true],
    ['but not for another page', design, { ...design, params: { acid: 5, id: 2 } }, false],
    ['nor another activity', design, { ...design, params: { acid: 6, id: 1 } }, false],
    ['nor another skin', { ...design, params: { skin_symbol: 'a' } }, { ...design, params: { skin_symbol: 'b' } }, false],
    ['nor another standard page', { ...design, params: { type: 1 } }, { ...design, params: { type: 2 } }, false],
    [
      'nor the same one of another round',
      { ...design, params: { auxiliary: 1 } },
      { ...design, params: { auxiliary: 2 } },
      false,
    ],
  ])('%s', (_, one, other, same) => {
    expect(keyOf(one) === keyOf(other)).toBe(same);
  });
});

it.each([
  ['http://localhost:3018/static/screen/index.html#/score/console?acid=5', 'score'],
  ['http://localhost:3018/static/screen/index.html#%2Fscore%2Fconsole%3Facid=5', 'score'],
  ['http://localhost:3018/static/screen/index.html#/score/console?acid=5&title=100%', 'score'],
  ['http://10.9.8.7:3018/static/mobile/index.html/#/score_judge/', 'score'],
  ['http://localhost:3018/static/screen/index.html#/score', undefined],
  ['http://localhost:3018/static/mobile/index.html#/score/console', undefined],
  [`${PAGE}#/activity`, 'management'],
  ['https://app.vi-zurev.invalid/#/hardware/base?x=1', 'management'],
  [`${PAGE}#/system`, 'management'],
  [`${PAGE}#/systems`, undefined],
  [`${PAGE}#/overview`, undefined],
  [`${PAGE}#/%`, undefined],
  ['nonsense', undefined],
])('hardware events for %s: %s', (address, expected) => {
  expect(classifyWindowAddress(address)).toBe(expected);
});

describe('a runtime page', () => {
  const SCREEN = ':3018/static/screen/index.html#/score?acid=5';
  it.each([
    ['http://localhost' + SCREEN, true],
    ['http://127.0.0.1' + SCREEN, true],
    ['http://127.1' + SCREEN, true],
    ['http://[::1]' + SCREEN, true],
    ['http://[0:0:0:0:0:0:0:1]' + SCREEN, true],
    ['http://10.9.8.7' + SCREEN, true],
    ['http://[fd00::7]' + SCREEN, true],
    ['http://localhost:3018/static/mobile/index.html?acid=5#/log', true],
    ['http://10.9.8.8' + SCREEN, false],
    ['http://localhost.example' + SCREEN, false],
    ['http://127.0.0.1.example' + SCREEN, false],
    ['https://localhost' + SCREEN, false],
    ['http://user@localhost' + SCREEN, false],
    ['http://:secret@localhost' + SCREEN, false],
    ['http://localhost:3019/static/screen/index.html', false],
    ['http://localhost/static/screen/index.html', false],
    ['http://localhost:3018/static/screen/', false],
    ['http://localhost:3018/static/screen/../../upload/a.html', false],
    ['file:///static/screen/index.html', false],
    ['nonsense', false],
    [undefined, false],
  ])('%s: %s', (address, allowed) => {
    expect(checkRuntimeAddress(address, SERVICE) !== undefined).toBe(allowed);
  });

  it('is none without the service', () => {
    expect(checkRuntimeAddress('http://localhost' + SCREEN, undefined)).toBeUndefined();
  });

  it.each([
    ['#/score?acid=5&a=?acid=6', '5'],
    ['?acid=7#/score?acid=5', '5'],
    ['?acid=7#/score', '7'],
    ['#/score', ''],
  ])('%s belongs to activity "%s"', (end, acid) => {
    expect(activityIdOf(new URL(`http://localhost:3018/static/screen/index.html${end}`))).toBe(acid);
  });
});

it.each([
  ['scoreConsoleWindow', 'scoreConsoleWindow'],
  ['a b/c:1.2-3_4', 'abc:1.2-3_4'],
  ['大屏', 'externalRuntime'],
  [undefined, 'externalRuntime'],
  ['x'.repeat(100), 'x'.repeat(80)],
])('window name %s becomes %s', (name, cleaned) => {
  expect(externalWindowName(name)).toBe(cleaned);
});
