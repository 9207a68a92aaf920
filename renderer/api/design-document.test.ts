import { describe, expect, it } from 'vitest';
import { decodeDesign, normalizeDetail, type StoredDesign } from './design-document';

const stored = (fields: object) => fields as StoredDesign;
const pages = ['{"id":"L1"}', { id: 'L2' }];

describe('a stored design', () => {
  it.each([
    ['with a list of pages', { page_config: '{"a":1}', page_content: pages }, { a: 1 }, ['L1', 'L2']],
    ['with the list as text', { page_config: '{"a":1}', page_content: JSON.stringify(pages) }, { a: 1 }, ['L1', 'L2']],
    [
      'with the list as a record of its places',
      { page_config: '{"a":1}', page_content: { 0: pages[0], 1: pages[1] } },
      { a: 1 },
      ['L1', 'L2'],
    ],
    ['of the numbered kind', { page3: '{"id":"L3"}', page1: '{"id":"L1"}', page2: '', page4: null }, '', ['L1', 'L3']],
    ['of both kinds without settings', { page_config: '', page_content: pages, page1: '{"id":"L9"}' }, '', ['L9']],
    ['without settings', { page_config: '', page_content: pages }, '', ['L1', 'L2']],
    ['without anything', {}, '', []],
  ])('%s', (_, fields, config, ids) => {
    const { page_config, page_content } = decodeDesign(stored(fields));
    expect(page_config).toEqual(config);
    expect(page_content.map(({ id }) => id)).toEqual(ids);
  });

  it('that is damaged fails in a designer and shows in an overview', () => {
    const damaged = stored({ id: 4, mode: '5', page_config: '{', page_content: ['{', '{"id":"L2"}'] });
    expect(() => decodeDesign(damaged)).toThrow();
    expect(normalizeDetail(damaged)).toEqual({ id: 4, mode: 5, page_config: {}, page_content: ['{', { id: 'L2' }] });
  });
});
