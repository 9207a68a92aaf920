import { expect, it } from 'vitest';
import { symbolDefaults, symbolSections } from './symbol-settings';

const data = "'data':[{'label':'A','value':1},{'label':'B','value':0}]";

it.each<[string | undefined, object, number]>([
  [undefined, {}, 0],
  ['', {}, 0],
  [`[{'name':'a','field':'a','type':'radio',${data}}]`, { a: 1 }, 1],
  [`[{'name':'a','field':'a','type':'select','default':'',${data}}]`, { a: 1 }, 1],
  [`[{'name':'a','field':'a','type':'select','default':0,${data}}]`, { a: 0 }, 1],
  ["[{'type':'config','data':{'width':5}}]", { width: 5 }, 0],
])('a page type says %j', (symbolSetting, defaults, sections) => {
  expect(symbolDefaults(symbolSetting)).toEqual(defaults);
  expect(symbolSections(symbolSetting)).toHaveLength(sections);
});
